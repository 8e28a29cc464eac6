using Grimtread.Client.Session.Rotation;
using Grimtread.Client.UI;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Lobby;

/// <summary>Base of the cards that show a battle on offer with the time until it starts or changes.</summary>
public abstract class ModeCardBase : Component
{
    private const string TimerMask = "[ui_lobby_select_battle_window_item_timer_mask]";

    private (string Key, int Minutes) _shown;

    public required Text LabelEventTimer { get; init; }

    public required Button Button { get; init; }

    public BattleRotationItem? RotationItem { get; private set; }

    public void Configurate(BattleRotationItem item)
    {
        RotationItem = item;
        UpdateCard();
    }

    protected abstract void OnButtonPressed();

    protected virtual void UpdateCard()
    {
    }

    protected override void OnCreated() => Button.Clicked += OnButtonPressed;

    protected override void OnUpdate()
    {
        if (RotationItem is not { } item)
            return;

        // Only whole minutes are shown, so a regular mode's time is rounded up.
        var (key, seconds) = !item.GameModeModel.IsSpecialMode ? ("[ui_lobby_select_battle_window_item_event_after]", item.SecondsLeft + 60)
            : item.SecondsToStart > 0 ? ("[ui_lobby_select_battle_window_item_event_end_after]", item.SecondsToStart)
            : ("[ui_lobby_select_battle_window_item_event_start_after]", item.SecondsLeft);
        var timer = (key, (int)seconds / 60);
        if (timer == _shown)
            return;

        _shown = timer;
        LabelEventTimer.Value = Localization.Get(key, BattleRotationTimer.GetFormatedTimer((int)seconds, TimerMask));
    }
}
