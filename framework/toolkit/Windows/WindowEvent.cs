using Vek.Core.Events;

namespace Vek.Toolkit.Windows;

/// <summary>Raised when the <see cref="UIManager"/> opens or closes a window.</summary>
public sealed class WindowEvent(WindowEvent.ActionType eventActionType, Window window) : Event
{
    public enum ActionType
    {
        Showed = 0,
        Hided = 1,
    }

    public ActionType EventActionType { get; } = eventActionType;

    public Window Window { get; } = window;
}
