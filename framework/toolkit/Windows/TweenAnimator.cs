using Vek.Engine.Objects;

namespace Vek.Toolkit.Windows;

/// <summary>Provides custom show and hide animations for the window on the same object.</summary>
public abstract class TweenAnimator : Component
{
    /// <summary>Plays the show animation and completes when it ends.</summary>
    public abstract Task Show();

    /// <summary>Plays the hide animation and completes when it ends.</summary>
    public abstract Task Hide();
}
