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

/// <summary>The last screen of a battle: counts up experience, trophies and gold, one after another. A click skips the counting.</summary>
[Window(WindowItemType.Window)]
public sealed class BattleRewardWindow : Window
{
    private const int LastWinningPlace = 3;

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
    private bool _isSkipAvailable;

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
        if (config.GameMode.IsRoyalMode())
            Ribbon.Setup(config.ResultType, config.Place);
        else
            Ribbon.Setup(config.ResultType);

        Vehicle.Setup(config.VehicleId, config.SkinId, config.ExpAdd, config.ExpBonus);
        Resources.Setup(config.GoldTotal, config.GoldAdd, config.GoldBonus);
        Trophy.Setup(config.TrophiesTotal, config.TrophiesAdd, config.TrophiesBonus);
        RewardGold.Setup(config.GoldAdd, config.GoldBonus);
        RewardTrophies.Setup(config.TrophiesAdd, config.TrophiesBonus);
        RewardExp.Setup(config.ExpAdd, config.ExpBonus);
        _isSkipAvailable = false;
        SkipHint.Object.SetActive(false);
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

        _isSkipAvailable = true;
        SkipHint.Object.SetActive(true);
        await Step.Seconds(0.2f, cancellation);
        await RewardExp.Show(cancellation);
        await Vehicle.Commit(cancellation);
        await RewardTrophies.Show(cancellation);
        await Trophy.Commit(cancellation);
        await RewardGold.Show(cancellation);
        await Resources.Commit(cancellation);
        SkipHint.Object.SetActive(false);
        await CloseButton.Rect.ScaleIn(0.3f).Finished(cancellation);
        Blocker.Object.SetActive(false);
    }

    private void OnButtonSkip()
    {
        if (!_isSkipAvailable)
            return;

        _isSkipAvailable = false;
        SkipHint.Object.SetActive(false);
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
