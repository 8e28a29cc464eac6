using Vek.Core.Geometry;

namespace Vek.Engine.UI.Pointers;

/// <summary>A component that lets pointers pass through parts of the graphic on its object, such as transparent pixels.</summary>
public interface IHitFilter
{
    bool Catches(Vector2 pixel);
}
