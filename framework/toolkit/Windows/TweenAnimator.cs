using Vek.Engine.Objects;

namespace Vek.Toolkit.Windows;

/// <summary>Lets the window beside it come and go in a way of its own.</summary>
public abstract class TweenAnimator : Component
{
    /// <summary>Ends when the window has arrived.</summary>
    public abstract Task Show();

    /// <summary>Ends when the window has gone.</summary>
    public abstract Task Hide();
}
