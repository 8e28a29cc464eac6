using Vek.Core.Geometry;

namespace Vek.Engine.UI.Pointers;

/// <summary>A component beside a graphic that may let a pointer through, for example where a picture is clear.</summary>
public interface IHitFilter
{
    bool Catches(Vector2 pixel);
}
