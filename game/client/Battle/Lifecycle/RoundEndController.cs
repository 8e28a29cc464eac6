/*
 * Receives the battle server's finish event, keeps a copy of the result and leads the player
 * through the end of the battle. An intermediate result opens the defeat window while the battle
 * goes on; a final one, or that window's callback, starts the finish sequence. That sequence
 * finishes the round, hides the battle interfaces, shows the end widget and then the results and
 * rewards, whose closing terminates the round. Results that arrive before OnStart wait until then.
 * The two public flags tell other controllers how far this has come.
 */
using Grimtread.Client.Hud;
using Grimtread.Client.Hud.Results;
using Grimtread.Client.Hud.Status;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Offline;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Engine.Routines;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>Turns the battle server's finish event into the end screens of the game mode.</summary>
public sealed class RoundEndController(BattleLifecycle battle) : ILifecycleListener
{
    private const float InterfacesDelay = 0.8f;
    private const float ResultsDelay = 0.2f;
    /// <summary>
    /// Sixty seconds, compared with a stopwatch in milliseconds.
    /// </summary>
    private const long SaveTimeoutMs = 60_000;

    /// <summary>
    /// Passed to the waits of the finish sequence and cancelled in OnDestroy, so that the sequence
    /// does not outlast the battle scene.
    /// </summary>
    private readonly CancellationTokenSource _lifetime = new();
    private readonly EventObserver<CharacterDestroyedEvent> _destroyedObserver = new();
    private NetworkEventObserver<BattleFinishEvent>? _roundEndEvent;
    /// <summary>
    /// The latest result, null until the first finish event. A later event replaces it, so an
    /// intermediate result gives way to the final one.
    /// </summary>
    private BattleResultParam? _battleResultParam;
    private bool _isResultFinal;
    private bool _isStarted;
    /// <summary>
    /// Text naming what eliminated the hero, empty until that happens. The defeat window and the
    /// wave mode's end widget show it.
    /// </summary>
    private string _destroyedBy = "";

    /// <summary>True once the final result is being shown.</summary>
    public bool IsFinishProcessed { get; private set; }

    /// <summary>True once the hero's elimination has been shown while the battle goes on.</summary>
    public bool IsIntermediateProcessed { get; private set; }

    /// <summary>Returns the hero's rank, or 1 without an entry for the hero. In the wave modes it is the wave reached.</summary>
    public static int GetHeroPlace(BattleResultParam resultParam) => FindHero(resultParam)?.Place.Value ?? 1;

    public static int GetRoundGold(BattleResultParam resultParam) => FindHero(resultParam)?.RoundGold.Value ?? 0;

    // A player who rejoins near the end gets the finish event before the start presentation is over.
    public void OnCreate()
    {
        _roundEndEvent = new NetworkEventObserver<BattleFinishEvent>(OnRoundEndEvent);
        _destroyedObserver.Subscribe(OnCharacterDestroyed);
    }

    public void OnStart()
    {
        // Set before the check, so that later events are processed on arrival. If several events
        // came earlier, only the last is left to process.
        _isStarted = true;
        UIManager.Instance.Preload<BattleRewardBackground>();
        if (_battleResultParam != null)
            ProcessResult();
    }

    /// <summary>
    /// Ends only the finish event. The elimination observer and a running finish sequence go on
    /// until OnDestroy.
    /// </summary>
    public void OnStop() => _roundEndEvent?.Unsubscribe();

    public void OnDestroy()
    {
        _destroyedObserver.Unsubscribe();
        _lifetime.Cancel();
    }

    private static GroupOpponentResultParam? FindHero(BattleResultParam resultParam) =>
        resultParam.OpponentsResult.Params.Find(result => result.UserId.Value == LocalPlayer.Current.UserId);

    private void OnCharacterDestroyed(CharacterDestroyedEvent e)
    {
        // Lets only the hero's own vehicle through; without a hero owner nothing matches.
        if (e.Character.CharacterType != CharacterType.Vehicle || e.Character.OwnerId != OwnerManager.Instance.GetHeroOwner()?.OwnerId)
            return;

        _destroyedBy = e.Character.ReceivedDamageType == DamageType.DeathArea
            ? Localization.Get("[ui_battle_destroyed_by_fire]")
            : HudText.DestroyedBy(OwnerManager.Instance.GetOwner(e.Character.DamagerOwnerId));

        // In battle royal the result arrives before the death that it follows from.
        if (IsIntermediateProcessed && UIManager.Instance.GetWindow<BattleRoyalDefeatWindow>() is { } defeat)
            defeat.LabelKiller.Value = _destroyedBy;
    }

    private void OnRoundEndEvent(BattleFinishEvent e)
    {
        // The event goes back to its pool after this call.
        _battleResultParam = new BattleResultParam { Value = e.BattleResult.Value };
        // An event without the intermediate flag counts as final.
        _isResultFinal = !e.IsIntermediateResult.ValueOrDefault;
        if (_isStarted)
            ProcessResult();
    }

    private void ProcessResult()
    {
        // Once the finish sequence has begun, further results are ignored. An intermediate result
        // does not block the final one that follows it.
        if (IsFinishProcessed)
            return;

        if (_isResultFinal)
            ProcessFinishBattle().Forget();
        else
            ProcessIntermediateEnd();
    }

    private void ProcessIntermediateEnd()
    {
        // Keeps a delayed respawn window from opening over the defeat window, and lets a late
        // elimination event fill in the killer's name.
        IsIntermediateProcessed = true;
        InternalLocalProfile.SetGameModeTrained(battle.GameMode);
        BattleLifecycle.DisablePlayerWidgets();
        UIManager.Instance.DestroyWindow<RespawnWindow>();
        // The callback uses the result stored when it runs. If the final result comes first, the
        // finish sequence starts by itself and closes this window.
        UIManager.Instance.Show<BattleRoyalDefeatWindow>(
            new BattleRoyalDefeatWindowArgs(_destroyedBy, () => ProcessFinishBattle().Forget()));
    }

    private async Task ProcessFinishBattle()
    {
        // Two paths lead here, the final event and the defeat window's callback, so the second to
        // arrive must stop.
        if (IsFinishProcessed || BattleInterface.IsShowingResults)
        {
            Log.Error("battle already processed");
            return;
        }

        // Set before the first await, so a call made during the delays below is already turned
        // away.
        IsFinishProcessed = true;
        // Taken into locals so that the rest of the sequence works on one result, even if the
        // field is replaced while it waits.
        var (mode, result) = (battle.GameMode, _battleResultParam!);
        InternalLocalProfile.SetGameModeTrained(mode);
        var resultType = BattleRewardWindow.GetBattleResultType(result);
        new BattleFinishAnalyticsEvent("battle_finished", result).Launch();
        new GameModeFinishedAnalyticsEvent(mode).Launch();
        UIManager.Instance.DirectlyHide<BattleRoyalDefeatWindow>();
        UIManager.Instance.DestroyWindow<BattleRoyalDefeatWindow>();
        battle.InputController.IsActive = false;
        battle.AudioSourceController.MuteSourcesOfType(AudioSourceController.BattleTypes);

        // Read now: a server that closes the connection during the delay takes the hero's team with it.
        var (allyScore, enemyScore) = (battle.RoundScoreController.AllyScore, battle.RoundScoreController.EnemyScore);

        // The round finishes first, so that the lifecycle ignores the disconnect.
        battle.FinishRound();
        var isRoyal = mode is GameMode.BattleRoyal or GameMode.BattleRoyalTutorial;
        // The battle royal modes leave the server here, before the results are shown; the other
        // modes stay connected for now.
        if (isRoyal)
            NetworkEngine.Instance.Disconnect(DisconnectCode.ClientLeaveServer);

        await Step.Seconds(InterfacesDelay, _lifetime.Token);
        battle.DisableBattleInterfaces();
        if (!isRoyal && mode != GameMode.Tutorial)
            await ShowRoundEndWidget(new BattleEndWidgetArgs(mode, resultType, allyScore, enemyScore, result.IsTimerUp.Value, true));

        // Both tutorials end without results or rewards. ControlSectorsTutorial has shown its end
        // widget by now, while Tutorial has skipped it.
        if (mode is GameMode.Tutorial or GameMode.ControlSectorsTutorial)
        {
            battle.TerminateRound(DisconnectCode.ClientForceClose);
            return;
        }

        InternalLocalProfile.IncrementTotalBattlesPlayed();
        // Waits only if an offline result is still to be stored. A failed wait shows the lost
        // connection instead of the rewards, and a disconnect window that is already open also
        // keeps them away.
        if (SupportOfflineModeManager.Instance.IsResultPending && !await WaitUntilResultIsSaved())
            battle.ShowDisconnect(DisconnectedWindowArg.DisconnectCase.LostConnection);
        else if (!UIManager.Instance.IsWindowOpened<DisconnectedWindow>())
            ShowResultAndReward(mode, result, resultType);
    }

    // The reward screen must not promise what no server has stored.
    private async Task<bool> WaitUntilResultIsSaved()
    {
        var (support, waiting) = (SupportOfflineModeManager.Instance, Stopwatch.StartNew());
        LoadingWindow.Show();
        // Ends on whichever comes first. A result stored after 2 seconds returns true; one still
        // pending at 60 seconds returns false.
        await Step.Until(() => !support.IsResultPending || waiting.ElapsedMilliseconds >= SaveTimeoutMs, _lifetime.Token);
        LoadingWindow.Hide();
        return !support.IsResultPending;
    }

    private async Task ShowRoundEndWidget(BattleEndWidgetArgs args)
    {
        var (mode, score) = (battle.GameMode, battle.RoundScoreController);
        UIManager.Instance.DirectlyHide<RespawnWindow>();
        if (mode is GameMode.BattleIO or GameMode.BattleIOTutorial)
        {
            // The current wave does not count as survived: wave 5 gives 4, and waves 1 and 0 both
            // give 0. The tutorial shows its configured number instead.
            var waves = mode == GameMode.BattleIO ? Math.Max(score.Wave - 1, 0) : GameConfigStorage.ConfigModel.BattleIO.TutorialWaves;
            await BattleInterface.ShowUntilClosed<BattleIOEndWidget>(
                new BattleIOEndWidgetArgs(waves, score.HeroScore, _destroyedBy), _lifetime.Token);
            return;
        }

        await BattleInterface.ShowUntilClosed<BattleEndWidget>(args, _lifetime.Token);
        await Step.Seconds(ResultsDelay, _lifetime.Token);
    }

    private void ShowResultAndReward(GameMode mode, BattleResultParam result, BattleResultType resultType)
    {
        var ui = UIManager.Instance;
        // Built once for both paths below. Its callback is what finally terminates the round, so
        // the reward window must be reached in either case.
        var reward = new BattleRewardWindowArgument(
            CreateRewardConfig(mode, result, resultType), () => battle.TerminateRound(DisconnectCode.ClientForceClose));
        ui.Show<BattleRewardBackground>();
        if (mode.IsSkipResults())
        {
            ui.Show<BattleRewardWindow>(reward);
            return;
        }

        // The reward window opens only from this callback, after the result window has been
        // hidden.
        ui.Show<BattleResultWindow>(new BattleResultWindowArgument(result, resultType, () =>
        {
            ui.DirectlyHide<BattleResultWindow>();
            ui.Show<BattleRewardWindow>(reward);
        }));
    }

    // The totals are those before this battle: the lobby server applies its result at the next login.
    private static BattleRewardWindowConfig CreateRewardConfig(GameMode mode, BattleResultParam result, BattleResultType resultType)
    {
        var rewards = PlayConfigStorage.PlayConfig.Mode;
        var isVictory = resultType == BattleResultType.Victory;
        var config = new BattleRewardWindowConfig
        {
            ResultType = resultType,
            GameMode = mode,
            Place = GetHeroPlace(result),
            GoldTotal = LocalProfile.Instance.Currency.Secondary.ValueOrDefault,
            GoldAdd = rewards.GoldForBattle,
            GoldBonus = isVictory ? rewards.GoldForBattleBonus : 0,
            TrophiesTotal = LocalProfile.Instance.User.TrophyRoad.ValueOrDefault,
            TrophiesAdd = rewards.TrophiesForBattle,
            TrophiesBonus = isVictory ? rewards.TrophiesForBattleBonus : 0,
            ExpAdd = rewards.ExpForBattle,
            ExpBonus = isVictory ? rewards.ExpForBattleBonus : 0,
        };
        // Set after the initializer because it reads the vehicle id from the config itself. A
        // vehicle without a slot gives 0.
        config.ExpTotal = LocalPlayer.Current.FindVehicleSlot(config.VehicleId)?.Experience ?? 0;
        if (mode is not (GameMode.BattleIO or GameMode.BattleIOTutorial))
            return config;

        // In the wave modes the place holds the wave reached, which sets the bonuses whether or
        // not the battle was won. The gold comes from the result, while the base trophies and
        // experience stay as set above.
        var (waveRules, wave) = (GameConfigStorage.ConfigModel.BattleIO, config.Place);
        config.GoldAdd = GetRoundGold(result);
        config.GoldBonus = mode == GameMode.BattleIOTutorial ? waveRules.GoldBonusTutorial : waveRules.GetIOGoldBonus(wave);
        config.ExpBonus = waveRules.GetIOExpBonus(wave);
        config.TrophiesBonus = waveRules.GetIOTrophyBonus(wave);
        return config;
    }
}
