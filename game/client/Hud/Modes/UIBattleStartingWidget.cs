/*
 * Waits invisibly for the round's battle state, then stamps the caption and hides the window once
 * the stamp completes. OnShow clears the label's alpha, so the window can open ahead of the round
 * without showing its text. Round events arrive only while it is enabled.
 */
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Effects;
using Vek.Core.Events;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Modes;

/// <summary>Flashes the "Battle!" caption when the round enters its battle state, and closes itself afterwards.</summary>
[Window(WindowItemType.Window)]
public sealed class UIBattleStartingWidget : Window
{
    public required Text Label;

    private readonly EventObserver<RoundEvent> _roundObserver = new();

    public override void OnShow(IWindowArgs? args) => Label.Alpha = 0f;

    protected override void OnEnabled() => _roundObserver.Subscribe(OnRound);

    protected override void OnDisabled() => _roundObserver.Unsubscribe();

    private void OnRound(RoundEvent e)
    {
        if (e.RoundState == RoundState.Battle)
            Label.Stamp().OnComplete(UIManager.Instance.DirectlyHide<UIBattleStartingWidget>);
    }
}
