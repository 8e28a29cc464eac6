using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Boxes;

/// <summary>Base of the widgets that show an item out of a reward box.</summary>
public abstract class ItemWidget : Component
{
    public virtual void Activate(bool active) => Object.SetActive(active);
}
