using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Bots.Controllers;
using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Hud.Results;
using Grimtread.Client.Hud.Status;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.Tutorial.FirstBattle;
using Grimtread.Client.Tutorial.Hints;
using Grimtread.Client.Tutorial.Markers;
using Grimtread.Client.Tutorial.Stages;
using Grimtread.Client.Vehicles;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Model.Tutorials;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Engine.Device;
using Vek.Engine.Storage;
using Vek.Network;
using Vek.Network.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial;

/// <summary>Runs the stages of the first battle and the renaming that follows it, and records the progress in the profile.</summary>
public sealed class TutorialManager : BaseManager<TutorialManager>
{
    public const string TutorialVersion = "2.0";

    /// <summary>Stored-settings key of the flag that any battle has been finished on this device.</summary>
    public const string PrefsMiniKey = "tutorial_go_mini_battle";

    private const float BotSpawnInterval = 0.1f;
    private const float SkipExplosionSeconds = 3f;
    private const float SkipVictorySeconds = 2f;

    private readonly CleanableKeeper _observers = new();
    private readonly EventObserver<CharacterBehaviourEvent> _characterEventObserver = new();
    private readonly List<TutorialBehaviour> _tutorialPoints = [];
    private readonly List<TutorialCharacter> _tutorialCharacters = [];
    private ClientTutorialStage.Base? _tutorialStage;
    private BattleSession? _battle;

    // False once the skip or the completion has begun, so that only one of them ends the round.
    private bool _isPlaying;

    public TutorialManager()
    {
        _observers.Add(new NetworkEventObserver<BattleFinishEvent>(static _ => StoredSettings.SetInt(PrefsMiniKey, 1)));
        _observers.Add(new EventObserver<SceneContextEvent>(OnSceneContextEvent));
        _observers.Add(new EventObserver<RoundEvent>(OnRoundEvent));
    }

    public TutorialType TutorialType => Config.TutorialType;

    public byte CurrentTutorialStageIndex { get; private set; }

    public TutorialStageType CurrentStage => (TutorialStageType)CurrentTutorialStageIndex;

    /// <summary>The step of the next point marker. It keeps counting from one stage to the next.</summary>
    public byte CurrentTutorialStep { get; set; }

    public bool IsBattleTutorialCompleted => StoredStage > TutorialStageType.CompleteBattleTutorial || IsLobbyTutorialCompleted;

    public bool IsLobbyTutorialCompleted => LocalProfile.Instance.Tutorial.IsCompleted;

    internal static GameConfigModel.TutorialModel Config => GameConfigStorage.ConfigModel.Tutorial;

    internal static TutorialStageType StoredStage
    {
        get => (TutorialStageType)LocalProfile.Instance.Tutorial.CurrentStage;
        set => LocalProfile.Instance.Tutorial.CurrentStage = (byte)value;
    }

    /// <summary>The first battle, while its scene is loaded.</summary>
    internal BattleSession Battle => _battle ?? throw new InvalidOperationException("The tutorial's battle has not started.");

    /// <summary>The script's pending actions. They are stopped when the round ends.</summary>
    internal DelayedActions Delays { get; } = new();

    /// <summary>The targets destroyed over all attacking stages.</summary>
    internal int KillCount { get; set; }

    public static void StopHeroTank()
    {
        TutorialJoystick.Find()?.StopInput();
        if (CharacterObjectManager.Instance.GetHeroCharacter() is not { } hero)
            return;
        hero.Movement.ForceStop();
        hero.Shooting.ForceStop();
        hero.Aiming.ForceStop();
    }

    public void OnBattleStart(BattleSession battle)
    {
        _battle = battle;
        _isPlaying = true;
        _characterEventObserver.Subscribe(OnCharacterEvent);
        TutorialMarkers.PlacePoints(battle.MapConfig);
        UIManager.Instance.Show<CollectableHudTutorialWidget>(battle);
        UIManager.Instance.Show<TutorialQuestWidget>();
        if (DeviceInfo.IsMobile)
            UIManager.Instance.Show<TutorialDeviceHoldWidget>();
        CurrentTutorialStep = 0;
        ResetTutorialStage();
    }

    /// <summary>Ends the first battle early. Does nothing when it is already ending.</summary>
    public void SkipBattleTutorial()
    {
        if (!_isPlaying)
            return;
        BeginLeaving();
        TutorialInfoWidget.Show(TutorialStageType.SkipBattleTutorial, OnSkipHintOver);
    }

    public void NextTutorialStage() => SetTutorialStage(CurrentStage + 1);

    public void ResetTutorialStage() => SetTutorialStage(TutorialStageType.Moving);

    /// <summary>Activates the stage. The stages between the boss and the completion are passed over.</summary>
    public void SetTutorialStage(TutorialStageType stage)
    {
        if (stage is >= TutorialStageType.MetalGrab and <= TutorialStageType.CompleteBattleTutorial)
            stage = TutorialStageType.FirstBattleCompleted;
        CurrentTutorialStageIndex = (byte)stage;
        Log.Info($"tutorial :: activate current tutorial stage {stage}");
        ReleaseStage();
        SpawnBots(stage);
        _tutorialStage = CreateTutorialStage(stage);
        _tutorialStage?.OnActivate();
        new ClientTutorialStageEvent((byte)stage).Launch();
    }

    public void CompleteTutorial()
    {
        StoredStage = TutorialStageType.Completed;
        SetTutorialStage(TutorialStageType.Completed);
    }

    public void NextTutorialStep()
    {
        ActivateCurrentTutorialPoint(false);
        OnStepComplete();
        CurrentTutorialStep++;
        ActivateCurrentTutorialPoint(true);
    }

    public void OnStepComplete() => _tutorialStage?.OnStepComplete(CurrentTutorialStep);

    public void ActivateCurrentTutorialPoint(bool active) => _tutorialPoints
        .Find(point => point.TutorialStage == CurrentStage && point.TutorialStep == CurrentTutorialStep)?.Object.SetActive(active);

    /// <summary>Shows the marker of the stage's first living target.</summary>
    public void ActivateCurrentTutorialCharacter(TutorialStageType stage) =>
        _tutorialCharacters.Find(marker => marker.TutorialStage == stage)?.Object.SetActive(true);

    public void RegisterTutorialBehaviour(TutorialBehaviour marker)
    {
        _tutorialPoints.Add(marker);
        if (marker.TutorialStage is TutorialStageType.Moving or TutorialStageType.MetalGrab or TutorialStageType.MovingToHiding
            or TutorialStageType.Hiding or TutorialStageType.MovingToAbility)
        {
            marker.OnStepComplete = NextTutorialStep;
        }
    }

    public void UnregisterTutorialBehaviour(TutorialBehaviour marker) => _tutorialPoints.Remove(marker);

    public void RegisterTutorialCharacter(TutorialCharacter marker)
    {
        _tutorialCharacters.Add(marker);
        marker.OnStepComplete = () => ActivateCurrentTutorialCharacter(marker.TutorialStage);
    }

    public void UnregisterTutorialCharacter(TutorialCharacter marker) => _tutorialCharacters.Remove(marker);

    public void EnableVehicleCollision(bool isEnabled)
    {
        var request = NetworkPool.GetOperation<EnableVehicleCollisionsRequest>();
        request.EnableCollisions.Value = isEnabled;
        request.Send();
    }

    /// <summary>Shows the victory and returns to the lobby after the given time.</summary>
    internal void LeaveBattle(float seconds)
    {
        TutorialInfoWidget.Hide();
        UIManager.Instance.Show<BattleEndWidget>();
        StoredStage = TutorialStageType.Renaming;
        Delays.Schedule(seconds, () => Battle.Lifecycle.TerminateRound(DisconnectCode.ClientForceClose));
    }

    private ClientTutorialStage.Base? CreateTutorialStage(TutorialStageType stage)
    {
        if (stage == TutorialStageType.AimingAttack)
            UIManager.Instance.DestroyWindow<KillStreakWidget>();
        if (stage == TutorialStageType.FirstBattleCompleted)
        {
            BeginLeaving();
            StopHeroTank();
        }

        var created = ClientTutorialStage.Create(stage);
        if (created == null)
            Log.Error($"nothing to do {stage}");
        return created;
    }

    private void SpawnBots(TutorialStageType stage)
    {
        foreach (var (index, bot) in Config.Bots.Where(bot => bot.TutorialStage == stage).Index())
        {
            var position = new Vector2(bot.SpawnPoint.X, bot.SpawnPoint.Y);
            Delays.Schedule(
                index * BotSpawnInterval,
                () => new SpawnTutorialUnitTask(bot.Identifier, bot.VehicleIdentifier, position, bot.SpawnPoint.Angle).Launch());
        }
    }

    // A stage that went on would replace the farewell hint, and with it the action that ends the round.
    private void BeginLeaving()
    {
        StopScript();
        ActivateCurrentTutorialPoint(false);
        new TutorialQuestWidgetEvent(TutorialQuestWidgetState.None).Launch();
        UIManager.Instance.DirectlyHide<TutorialBattleWidget>();
    }

    private void StopScript()
    {
        _isPlaying = false;
        Delays.Stop();
        ReleaseStage();
        _characterEventObserver.Unsubscribe();
    }

    private void ReleaseStage()
    {
        _tutorialStage?.OnDeactivate();
        _tutorialStage = null;
    }

    private void OnSkipHintOver()
    {
        UIManager.Instance.DirectlyHide<InputWidget>();
        foreach (var view in CharacterObjectManager.Instance.Characters.FindAll(view => !view.IsHeroOwner))
            view.Die();
        StopHeroTank();
        Delays.Schedule(SkipExplosionSeconds, () => LeaveBattle(SkipVictorySeconds));
    }

    private void OnCharacterEvent(CharacterBehaviourEvent e)
    {
        if (e.Status != CharacterBehaviourEvent.ObjectStatus.Setted || e.Character.IsHeroOwner)
            return;
        if (e.Character.CharacterType == StandardCharacterBehaviour.Type.Radar)
            TutorialMarkers.AttachTo(e.Character, TutorialStageType.CompleteBattleTutorial);
        var id = e.Character.Character.CharacterId;
        if (e.Character is not VehicleBehaviour vehicle || Config.Bots.Find(bot => bot.Identifier == id) is not { } config)
            return;

        Battle.BotController.SpawnBot(new TutorialBotSpawnParams
        {
            Vehicle = vehicle, TargetPosition = new Vector2(config.FinishPoint.X, config.FinishPoint.Y), TutorialStage = CurrentStage,
        });
        TutorialMarkers.AttachTo(vehicle, config.TutorialStage);

        // The stage was activated before its bots arrived.
        ActivateCurrentTutorialCharacter(CurrentStage);
    }

    private void OnRoundEvent(RoundEvent e)
    {
        if (e.RoundState < RoundState.Results)
            return;
        StopScript();
        UIManager.Instance.DestroyWindow<TutorialInfoWidget>();
        UIManager.Instance.DestroyWindow<ContainerHudTutorialWidget>();
    }

    private void OnSceneContextEvent(SceneContextEvent e)
    {
        if (e.Type == SceneContextEvent.EventType.SceneUnloaded)
        {
            StopScript();
            _battle = null;
        }
        else if (e.Scene == SceneName.BattleScene && !IsBattleTutorialCompleted)
            (CurrentTutorialStep, CurrentTutorialStageIndex) = (0, 0);
        else if (e.Scene == SceneName.LobbyScene)
            CheckTutorialStage();
    }

    private void CheckTutorialStage()
    {
        var stage = StoredStage;
        Log.Info($"tutorial :: check tutorial stage = {stage}");

        // The earlier stages need a battle.
        if (stage == TutorialStageType.Renaming && !IsLobbyTutorialCompleted)
            SetTutorialStage(stage);
    }
}
