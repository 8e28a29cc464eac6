using Vek.Engine.Objects;

namespace Vek.Toolkit.Windows;

public abstract class BaseWindow : Component
{
    /// <summary>Where a window fills itself. Its appearance has begun already.</summary>
    public abstract void OnShow(IWindowArgs? args);

    public virtual void OnHide()
    {
    }
}
