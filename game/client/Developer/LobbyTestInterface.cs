/*
 * Takes a developer from the lobby straight into tutorials, battles and result screens by single
 * keys. In each frame OnUpdate tests T, R and 0 one by one and then searches the Exclusive table
 * for the other digits. Both tutorial starts choose a rotation first and end in
 * StartWithDefaultVehicle, which sets the vehicle and enters the battle scene. The other actions
 * mostly open windows, filled with sample values or with data of the profile and the play config.
 */
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Results;
using Grimtread.Client.Hud.Sectors;
using Grimtread.Client.Hud.Status;
using Grimtread.Client.Lobby.Hangar;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Presentations;
using Grimtread.Client.Lobby.TrophyRoad;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.Tutorial;
using Grimtread.Client.Tutorial.Guides;
using Grimtread.Client.Tutorial.Hints;
using Grimtread.Client.Tutorial.Lobby;
using Grimtread.Client.UI;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Vek.Core.Logging;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Network;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Developer;

/// <summary>Developer keys in the lobby that start tutorials and open screens with sample data.</summary>
public sealed class LobbyTestInterface : Component
{
    /// <summary>Mutually exclusive keys: of those pressed in one frame, only the first acts.</summary>
    private static readonly (Key Key, Action Action)[] Exclusive =
    [
        (Key.Digit1, ShowGoBattlePrompt),
        (Key.Digit3, RestartLobbyTutorial),
        (Key.Digit2, SendEmptyCheat),
        (Key.Digit4, PresentGameMode),
        (Key.Digit5, ShowRewards),
        (Key.Digit6, static () => BattleMessageWindow.ShowAllyCaptured(Captured("[ui_global_info_message_ally_captured_control_point]"))),
        (Key.Digit7, static () => BattleMessageWindow.ShowEnemyCaptured(Captured("[ui_global_info_message_enemy_captured_control_point]"))),
        (Key.Digit8, static () => UIManager.Instance.Show<BattleIOEndWidget>(
            new BattleIOEndWidgetArgs(Waves: 3, Kills: 10, DestroyedBy: ""))),
        (Key.Digit9, static () => new ControlSectorsCaptureEffectEvent(SelectedVehicleContainer.Instance!.Object, 1, 1).Launch()),
    ];

    /// <summary>
    /// Clears the progress in the profile and the stage in the manager before it chooses the
    /// rotation. The scene change comes last, so the battle starts with all three in place.
    /// </summary>
    public static void StartTutorial()
    {
        LocalProfile.Instance.Tutorial.Restart();
        TutorialManager.Instance.ResetTutorialStage();
        BattleRotationManager.Instance.SetTutorial();
        StartWithDefaultVehicle();
    }

    /// <summary>
    /// Changes only the rotation and the vehicle; unlike StartTutorial, it leaves the tutorial
    /// progress as it is.
    /// </summary>
    public static void StartBattleTutorial()
    {
        BattleRotationManager.Instance.SetBattleRoyalTutorial();
        StartWithDefaultVehicle();
    }

    protected override void OnUpdate()
    {
        // The trophy road has keys of its own.
        if (!DeveloperKeys.AreActive || UIManager.Instance.IsWindowOpened<LobbyTrophyWindow>())
            return;

        // These three tests don't exclude each other or the table: T and R pressed in one frame
        // both act, and the rotation set by R is the later one.
        if (Keyboard.WasPressed(Key.T))
            StartTutorial();

        if (Keyboard.WasPressed(Key.R))
            StartBattleTutorial();

        if (Keyboard.WasPressed(Key.Digit0))
            UIManager.Instance.Show<BattleRoyalTutorialWidget>();

        // Without a match Find returns a default tuple whose Action is null, hence the conditional
        // call. The order of the table decides between several keys: 3 stands before 2, so
        // pressing both restarts the lobby tutorial.
        Array.Find(Exclusive, static entry => Keyboard.WasPressed(entry.Key)).Action?.Invoke();
    }

    private static void StartWithDefaultVehicle()
    {
        // Replaces the current vehicle in the local profile, so the battle doesn't depend on the
        // player's choice. It has to happen before the scene changes.
        LocalProfile.Instance.User.CurrentVehicleId = PlayConfigStorage.PlayConfig.DefaultVehicle;
        SceneManager.ProcessToBattleScene();
    }

    private static void ShowGoBattlePrompt()
    {
        // Ends the running scenario first, so that it doesn't go on behind the prompt.
        TutorialScenarioWidget.Stop();
        TutorialGoBattleWidget.Show(0f);
    }

    private static void RestartLobbyTutorial()
    {
        TutorialScenarioWidget.Stop();
        TutorialScenarioWidget.Resume(0.5f);
    }

    /// <summary>
    /// Passes no amount, so CheatTool.Lobby leaves the request's value unset and only the code is
    /// filled in.
    /// </summary>
    private static void SendEmptyCheat()
    {
        // Marks the key press in the log at error level; it doesn't report a failure.
        Log.Error("CHEAT");
        CheatTool.Lobby(CheatType.LobbyAddCoins).Send();
    }

    private static void PresentGameMode()
    {
        var ui = UIManager.Instance;
        ui.DirectlyHide<LobbyMainInterface>();
        // The callback brings back the lobby interface that was hidden above; without it the
        // player would be left without that window after the presentation.
        ui.Show<GameModePresentationWindow>(
            new GameModePresentationWindowArgs(GameMode.ControlSectors, () => ui.Show<LobbyMainInterface>()));
    }

    /// <summary>
    /// Only fills a window and credits nothing. The gold comes from the profile and from the
    /// current mode's settings, while the trophies and the experience are fixed samples.
    /// </summary>
    private static void ShowRewards()
    {
        var mode = PlayConfigStorage.PlayConfig.Mode;
        UIManager.Instance.Show<BattleRewardBackground>();
        var config = new BattleRewardWindowConfig
        {
            ResultType = BattleResultType.Victory,
            GoldTotal = LocalProfile.Instance.Currency.Secondary.ValueOrDefault,
            GoldAdd = mode.GoldForBattle,
            GoldBonus = mode.GoldForBattleBonus,
            TrophiesTotal = 14,
            TrophiesAdd = 3,
            TrophiesBonus = 0,
            ExpTotal = 0,
            ExpAdd = 25,
            ExpBonus = 1,
        };
        // The callback given to the window ends the round through BattleLifecycle.
        UIManager.Instance.Show<BattleRewardWindow>(new BattleRewardWindowArgument(
            config, static () => BattleLifecycle.Instance.TerminateRound(DisconnectCode.ClientForceClose)));
    }

    /// <summary>
    /// Translates the point's name first and passes it as the argument of the message, so both
    /// parts are in the same language.
    /// </summary>
    private static string Captured(string key) => Localization.Get(key, Localization.Get("[point_01_name]"));
}
