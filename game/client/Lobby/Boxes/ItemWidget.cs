using Vek.Engine.Objects;

namespace Grimtread.Client.Lobby.Boxes;

/// <summary>Base of what a box reveals.</summary>
public abstract class ItemWidget : Component
{
    public virtual void Activate(bool active) => Object.SetActive(active);
}
