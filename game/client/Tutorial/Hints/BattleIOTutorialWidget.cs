using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Bots;
using Grimtread.Client.Tutorial.FirstBattle;
using Grimtread.Model;
using Vek.Core.Events;
using Vek.Engine.Hosting;
using Vek.Engine.Routines;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Hints;

/// <summary>Teaches the wave mode: one line in a regular battle, a short lesson that releases the bots in its tutorial.</summary>
[Window(WindowItemType.Widget)]
public sealed class BattleIOTutorialWidget : ModeTutorialWidget
{
    private const float CollectSeconds = 5f;
    private const float PauseSeconds = 1f;

    private int _killsLeft;
    private bool _hasCollected;

    protected override async Task Handle(CancellationToken cancellation)
    {
        var isMini = BattleLifecycle.Instance.GameMode == GameMode.BattleIO;
        (_killsLeft, _hasCollected) = (isMini ? 1 : 2, false);
        Observers.Add(new EventObserver<CharacterDestroyedEvent>(OnCharacterDestroyed));
        if (isMini)
            ShowUnlessTrained(GameMode.BattleIO, "[ui_battle_io_hint_common]");
        else
            await HandleFull(cancellation);
    }

    private async Task HandleFull(CancellationToken cancellation)
    {
        Observers.Add(new EventObserver<CollectableEvent>(_ => _hasCollected = true));
        TutorialJoystick.Find()?.SetCommon();
        Show("[ui_battle_io_hint_03]");
        try
        {
            var end = FrameTime.Elapsed + CollectSeconds;
            await Step.Until(() => _hasCollected || FrameTime.Elapsed >= end, cancellation);
            await Step.Seconds(PauseSeconds, cancellation);
            Show("[ui_battle_io_hint_04]");
        }
        finally
        {
            // Also when the lesson is cut short, or the bots would wait for ever.
            new StartBotsEvent().Launch();
        }
    }

    private void OnCharacterDestroyed(CharacterDestroyedEvent e)
    {
        if (e.Character.CharacterType == CharacterType.Vehicle && IsHeroKill(e.Character) && --_killsLeft == 0)
            Complete();
    }
}
