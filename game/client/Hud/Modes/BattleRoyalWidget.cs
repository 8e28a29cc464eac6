using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Platform.Audio;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Modes;

/// <summary>Counts the players left in a battle royal and announces the hero's final duel.</summary>
[Window(WindowItemType.Widget)]
public sealed class BattleRoyalWidget : Window
{
    public required CounterLabel PlayersLeft;
    public required CanvasGroup DuelBanner;

    public int GetPlayersLeft() => BattleVehicles.CountAlive(static _ => true);

    public bool IsHeroAlive() => BattleVehicles.FindHero() != null;

    public override void OnShow(IWindowArgs? args) => DuelBanner.Alpha = 0f;

    protected override void OnUpdate()
    {
        // The disconnect at the end of the round removes the winner's vehicle too.
        var left = GetPlayersLeft();
        if (left == 0 || !PlayersLeft.Show(left) || left != 2 || !IsHeroAlive())
            return;

        Sounds.Play(Sounds.Clips.BattleStarted);
        DuelBanner.Announce(startScale: 1.5f, holdSeconds: 4f, fadeOutSeconds: 0.5f);
    }
}
