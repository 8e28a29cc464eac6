using Vek.Core.Events;

namespace Vek.Toolkit.Cloud;

/// <summary>The system has put the program to sleep or woken it. A minimised window runs on.</summary>
public sealed class ApplicationPauseEvent(bool isPause) : Event
{
    public bool IsPause { get; } = isPause;
}
