using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.UI;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Vek.Core.Geometry;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Results;

/// <summary>The last screen of a battle: counts up experience, trophies and gold. A click skips the counting.</summary>
[Window(WindowItemType.Window)]
public sealed class BattleRewardWindow : Window
{
    private const int LastWinningPlace = 3;

    /// <summary>Seconds from one reward to the next. Their animations overlap, so that the player can soon go on.</summary>
    private const float RewardInterval = 0.4f;

    /// <summary>The full-screen button that skips the sequence.</summary>
    public required Button Blocker;

    public required Text SkipHint;
    public required Button CloseButton;
    public required BattleRewardWindowRibbon Ribbon;
    public required BattleRewardWindowResources Resources;
    public required BattleRewardWindowVehicle Vehicle;
    public required BattleRewardWindowTrophy Trophy;
    public required BattleRewardWindowItem RewardExp;
    public required BattleRewardWindowItem RewardTrophies;
    public required BattleRewardWindowItem RewardGold;

    private CancellationTokenSource? _sequence;

    private bool IsSkipAvailable
    {
        get => SkipHint.Object.IsActive;
        set => SkipHint.Object.SetActive(value);
    }

    /// <summary>Rates a battle for the hero. A hero who is missing from a team result has lost.</summary>
    public static BattleResultType GetBattleResultType(BattleResultParam resultParam)
    {
        var result = resultParam.Value;
        if (result.GameMode == GameMode.BattleIO)
            return BattleResultType.Victory;

        if (result.GameMode.IsRoyalMode())
            return RoundEndController.GetHeroPlace(resultParam) > LastWinningPlace ? BattleResultType.Defeat : BattleResultType.Victory;

        if (result.IsDraw)
            return BattleResultType.Draw;

        var hero = result.Opponents?.Find(static opponent => opponent.UserId == LocalPlayer.Current.UserId);
        return hero?.TeamIndex == result.VictoryTeamIndex ? BattleResultType.Victory : BattleResultType.Defeat;
    }

    public override void OnShow(IWindowArgs? args)
    {
        if (ReturnedFromStack)
            return;

        new SimpleClientAnalyticEvent("battle_reward_shown").Launch();
        RejoinManager.Instance.SkipRejoin();
        Setup(((BattleRewardWindowArgument)args!).Config);
        _sequence?.Cancel();
        _sequence = CancellationTokenSource.CreateLinkedTokenSource(ObjectLifetime.Of(this));
        Animate(_sequence.Token).Forget();
    }

    protected override void OnCreated()
    {
        CloseButton.Clicked += OnButtonClose;
        Blocker.Clicked += OnButtonSkip;
    }

    private void Setup(BattleRewardWindowConfig config)
    {
        Ribbon.Setup(config.ResultType);
        if (config.GameMode.IsRoyalMode())
            Ribbon.Label.Value = Localization.Get("[ui_battle_royal_window_place]", config.Place);
        else if (config.GameMode == GameMode.BattleIO) // only the hero's destruction ends it, which is no victory
            Ribbon.Label.Value = Localization.Get("[ui_battle_io_widget_wave]", config.Place);

        Vehicle.Setup(config.VehicleId, config.SkinId, config.ExpAdd + config.ExpBonus);
        Resources.Setup(config.GoldTotal, config.GoldAdd + config.GoldBonus);
        Trophy.Setup(config.TrophiesTotal, config.TrophiesAdd + config.TrophiesBonus);
        RewardGold.Setup(config.GoldAdd, config.GoldBonus);
        RewardTrophies.Setup(config.TrophiesAdd, config.TrophiesBonus);
        RewardExp.Setup(config.ExpAdd, config.ExpBonus);
        IsSkipAvailable = false;
        SkipHint.Value = Localization.Get(Localization.PointerKey("[ui_lobby_tap_to_continue]", "[ui_lobby_click_to_continue]"));
        Blocker.Object.SetActive(true);
        CloseButton.IsInteractable = true;
        CloseButton.Rect.LocalScale = Vector3.Zero;
    }

    private async Task Animate(CancellationToken cancellation)
    {
        await Step.Seconds(0.3f, cancellation);
        await Ribbon.Show(cancellation);
        Resources.Show(cancellation).Forget();
        Trophy.Show(cancellation).Forget();
        await Vehicle.Show(cancellation);

        IsSkipAvailable = true;
        await Step.Seconds(0.2f, cancellation);
        await Task.WhenAll(
            Give(RewardExp, Vehicle.Commit, 0f, cancellation),
            Give(RewardTrophies, Trophy.Commit, RewardInterval, cancellation),
            Give(RewardGold, Resources.Commit, 2f * RewardInterval, cancellation));
        IsSkipAvailable = false;
        await CloseButton.Rect.ScaleIn(0.3f).Finished(cancellation);
        Blocker.Object.SetActive(false);
    }

    private static async Task Give(
        BattleRewardWindowItem badge, Func<CancellationToken, Task> commit, float delay, CancellationToken cancellation)
    {
        await Step.Seconds(delay, cancellation);
        await badge.Show(cancellation);
        await commit(cancellation);
    }

    private void OnButtonSkip()
    {
        if (!IsSkipAvailable)
            return;

        IsSkipAvailable = false;
        _sequence?.Cancel();
        Ribbon.Skip();
        Resources.Skip();
        Trophy.Skip();
        Vehicle.Skip();
        RewardGold.Skip();
        RewardTrophies.Skip();
        RewardExp.Skip();
        CloseButton.Rect.LocalScale = Vector3.One;
        Blocker.Object.SetActive(false);
    }

    private void OnButtonClose()
    {
        CloseButton.IsInteractable = false;
        ((BattleRewardWindowArgument)CurrentArgument!).ExitAction();
    }
}
