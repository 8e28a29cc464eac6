using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.MapObjects.Structures;
using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Tutorial.FirstBattle;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Hints;

public sealed record BattleRoyalTutorialWidgetArgs(bool IsMini) : IWindowArgs;

/// <summary>Teaches the battle royal: two lines in its mini form, otherwise a lesson in driving and in opening chests first.</summary>
[Window(WindowItemType.Widget)]
public sealed class BattleRoyalTutorialWidget : ModeTutorialWidget
{
    private const float MiniLineSeconds = 10f;
    private const float PauseSeconds = 1f;

    private bool _isMini;

    /// <summary>Seconds between the last two lines of the full lesson.</summary>
    public float NextTimer { get; set; } = 20f;

    public override void OnShow(IWindowArgs? args)
    {
        if (args is BattleRoyalTutorialWidgetArgs royal)
            _isMini = royal.IsMini;
        base.OnShow(args);
    }

    protected override async Task Handle(CancellationToken cancellation)
    {
        if (!_isMini)
            await TeachControls(cancellation);
        Show("[ui_battle_royal_hint_03]");
        await Step.Seconds(_isMini ? MiniLineSeconds : NextTimer, cancellation);
        Show("[ui_battle_royal_hint_04]");
        if (!_isMini)
            return;
        await Step.Seconds(MiniLineSeconds, cancellation);
        Complete();
    }

    protected override void OnUpdate()
    {
        if (TutorialWindows.Find<BattleRoyalWidget>()?.GetPlayersLeft() is 1 or 2)
            Complete();
    }

    private static void MarkChests(MapConfig map)
    {
        var points = map.Chests.FindAll(point => point.GameMode == GameMode.BattleRoyalTutorial);
        foreach (var chest in CharacterObjectManager.Instance.Characters.OfType<ContainerBehaviour>())
        {
            if (points.Exists(point => (chest.Position2d - new Vector2(point.X, point.Y)).Length < 1f))
                chest.AsTutorial();
        }
    }

    private async Task TeachControls(CancellationToken cancellation)
    {
        if (TutorialJoystick.Find() is not { } sticks || CharacterObjectManager.Instance.GetHeroCharacter() is not { } hero)
            return;
        try
        {
            var start = hero.Position2d;
            Show("[ui_battle_royal_hint_01]");
            sticks.SetCommonMoveTutorial();
            await Step.Until(() => (hero.Position2d - start).Length >= 1f, cancellation);

            Show(null);
            sticks.SetCommonMoveTutorialEnd();
            MarkChests(hero.Battle.MapConfig);
            await Step.Seconds(PauseSeconds, cancellation);

            sticks.SetCommonFireTutorial();
            Show("[ui_battle_royal_hint_02]");
            foreach (var isFull in (bool[])[false, true, false])
                await Step.Until(() => hero.Shooting.LoadedAmmoCount == hero.Shooting.MaxAmmoCount == isFull, cancellation);
            Show(null);
        }
        finally
        {
            // The widget closes when two players are left, even in the middle of the lesson.
            if (sticks.Exists())
                sticks.SetCommon();
        }

        await Step.Seconds(PauseSeconds, cancellation);
    }
}
