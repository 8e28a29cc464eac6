using Grimtread.Client.Battle.Events;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Status;

/// <summary>Counts down to the hero's respawn and names the killer.</summary>
[Window(WindowItemType.Widget)]
public sealed class RespawnWindow : Window
{
    public required Text LabelTimer;
    public required Text LabelKiller;

    private long _timestamp;
    private int _shownSeconds;
    private Action? _onDisableAction;

    /// <summary>True from the server's announcement of the respawn until the window opens.</summary>
    public static bool IsPreparingToOpen { get; private set; }

    public static void PrepareToOpen() => IsPreparingToOpen = true;

    /// <summary>Sets an action that runs once, when the countdown ends.</summary>
    public void SetOnDisableAction(Action action) => _onDisableAction = action;

    public void SetTimeLeft(int seconds)
    {
        _shownSeconds = seconds;
        LabelTimer.Value = $"{HudText.TwoDigits(seconds / 60)}:{HudText.TwoDigits(seconds % 60)}";
    }

    public override void OnShow(IWindowArgs? args)
    {
        var (timestamp, killer) = (RespawnWindowArgs)args!;
        Transform.SetAsLastSibling();
        new RespawnEvent(true).Launch();
        IsPreparingToOpen = false;
        _timestamp = timestamp;
        SetTimeLeft(HudText.SecondsUntil(timestamp));
        LabelKiller.Value = HudText.DestroyedBy(killer);
    }

    public override void OnHide() => new RespawnEvent(false).Launch();

    protected override void OnUpdate()
    {
        var seconds = HudText.SecondsUntil(_timestamp);
        if (seconds != _shownSeconds)
            SetTimeLeft(seconds);

        if (seconds > 0)
            return;

        _onDisableAction?.Invoke();
        _onDisableAction = null;
        UIManager.Instance.DirectlyHide<RespawnWindow>();
    }
}
