using Vek.Engine.Objects;

namespace Vek.Toolkit.Windows;

public abstract class BaseWindow : Component
{
    /// <summary>Override to populate the window. Called after its show animation has started.</summary>
    public abstract void OnShow(IWindowArgs? args);

    public virtual void OnHide()
    {
    }
}
