using Vek.Core.Events;

namespace Vek.Toolkit.Cloud;

/// <summary>The window was minimised or restored.</summary>
public sealed class ApplicationPauseEvent(bool isPause) : Event
{
    public bool IsPause { get; } = isPause;
}
