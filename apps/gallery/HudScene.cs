/*
 * Starts a sandbox battle and puts one piece of its interface on show. Enter looks up the exhibit
 * named on the command line, starts a battle in the mode paired with it, and leaves
 * ShowWhenStarted to run the exhibit's action once play has begun. The actions work on the live
 * battle: they fetch windows that it has opened, borrow its vehicles and owners, or launch its
 * events. Exhibits for the end of a battle go through ShowAfterBattle, which finishes the round
 * first.
 */
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Bots;
using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Hud.Emojis;
using Grimtread.Client.Hud.Missions;
using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Hud.Pointers;
using Grimtread.Client.Hud.Results;
using Grimtread.Client.Hud.Sectors;
using Grimtread.Client.Hud.Status;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.Tutorial;
using Grimtread.Client.Tutorial.Hints;
using Grimtread.Client.UI;
using Grimtread.Client.Vehicles;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Equipment;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Missions;
using Grimtread.Model.Play;
using Grimtread.Model.Tutorials;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.Scenes;
using Vek.Engine.Storage;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Pointers;
using Vek.Network;
using Vek.Simulation.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Gallery;

/// <summary>Opens one window of the battle HUD, with made-up content, over a real battle of a mode in which it appears.</summary>
public sealed class HudScene : ClientScene
{
    private const GameMode Deathmatch = GameMode.TeamDeathmatch;
    /// <summary>
    /// Shared by the table and Enter, which shortens the round for this exhibit.
    /// </summary>
    private const string Countdown = "countdown";

    /// <summary>The exhibits that build up for some seconds.</summary>
    private static readonly string[] Results = ["victory", "defeat", "draw", "waves-end", "result", "sector-result", "reward"];

    /// <summary>
    /// Pairs a command-line word with the mode to play and the action to run. The actions are
    /// delegates because the windows, vehicles and settings they use are read when the action runs,
    /// after the battle has started. The mode has to be one whose interface contains the window
    /// that the action fetches.
    /// </summary>
    private static readonly Dictionary<string, (GameMode Mode, Action Show)> Exhibits = new()
    {
        ["deathmatch"] = (Deathmatch, ShowKills),
        ["sectors"] = (GameMode.ControlSectors, () => BattleMessageWindow.ShowAllyCaptured(Captured("ally"))),
        ["sector-lost"] = (GameMode.ControlSectors, () => BattleMessageWindow.ShowEnemyCaptured(Captured("enemy"))),
        ["sector-letter"] = (GameMode.ControlSectors, ShowFlyingLetter),
        ["waves"] = (GameMode.BattleIO, () => Opened<BattleIOWidget>().UpdateWave(7)),
        ["royal"] = (GameMode.BattleRoyal, () => Opened<BattleRoyalWidget>().DuelBanner.Alpha = 1f),
        ["trial"] = (GameMode.Trial, () => KeepConnectionSign().Forget()),
        ["hints"] = (Deathmatch, ShowHints),
        ["mode-hint"] = (Deathmatch, ShowModeHint),
        ["pick-ups"] = (GameMode.Tutorial, () => TutorialManager.Instance.SetTutorialStage(TutorialStageType.PickupBoosters)),
        ["touch"] = (Deathmatch, () => Touches.Press(1, new Vector2(200f, 200f))),
        ["emoji"] = (Deathmatch, () => Opened<EmojiWidget>().ChatButton.SwitchPressed(true)),
        ["bubble"] = (Deathmatch, SendEmoji),
        [Countdown] = (Deathmatch, ShowKills),
        ["missions"] = (Deathmatch, ShowMissions),
        ["pointer"] = (Deathmatch, PointAtEnemy),
        ["assistant"] = (Deathmatch, () => Ui.Show<NpcAssistantWidget>(BattleLifecycle.Instance.Battle)),
        ["counter"] = (Deathmatch, () => Ui.Show<BattleStartCounterWidget>(new BattleStartCounterWidgetArgs(3, Deathmatch))),
        ["title"] = (GameMode.Trial, () => Ui.Show<BattleStartTitleWidget>()),
        ["respawn"] = (Deathmatch, () => Ui.Show<RespawnWindow>(new RespawnWindowArgs(TimeInfo.GlobalTimestamp + 12_000, Enemy().Owner))),
        ["eliminated"] = (
            GameMode.BattleRoyal,
            () => Ui.Show<BattleRoyalDefeatWindow>(new BattleRoyalDefeatWindowArgs(DestroyedByIronclad, static () => { }))),
        ["victory"] = (Deathmatch, () => ShowEnd(BattleResultType.Victory, 15, 11)),
        ["defeat"] = (Deathmatch, () => ShowEnd(BattleResultType.Defeat, 9, 15)),
        ["lesson-end"] = (Deathmatch, () => ShowAfterBattle<BattleEndWidget>(null)),
        ["draw"] = (Deathmatch, () => ShowEnd(BattleResultType.Draw, 12, 12)),
        ["timeout"] = (Deathmatch, () => Create<BattleEndTimeout>().Show(new(Deathmatch, BattleResultType.Draw, 0, 0, true, false))),
        ["waves-end"] = (
            GameMode.BattleIO, () => ShowAfterBattle<BattleIOEndWidget>(new BattleIOEndWidgetArgs(7, 31, DestroyedByIronclad))),
        ["result"] = (Deathmatch, ShowResult),
        ["sector-result"] = (GameMode.ControlSectors, ShowResult),
        ["score-rows"] = (GameMode.ControlSectors, ShowScoreRows),
        ["killer"] = (Deathmatch, ShowKillerModel),
        ["bot-debug"] = (Deathmatch, () => Ui.Show<BotDebugWidget>()),
        ["player"] = (Deathmatch, ShowPlayerCard),
        ["reward"] = (Deathmatch, () => ShowReward(trophies: 18)),
        ["last-reward"] = (Deathmatch, () => ShowReward(PlayConfigStorage.PlayConfig.TrophyRoad[^1].Required - 4)),
        ["road-full"] = (Deathmatch, () => ShowReward(PlayConfigStorage.PlayConfig.TrophyRoad[^1].Required + 91)),
    };

    /// <summary>
    /// Set by Enter and read by ScreenshotSeconds, which works because that time is asked for after
    /// Open. The exhibits listed in Results get 9 seconds instead of 7.
    /// </summary>
    private bool _isResult;

    public override string Name => "hud";

    public override string Summary => $"one window of the battle HUD: hud [{string.Join('|', Exhibits.Keys)}]";

    public override float ScreenshotSeconds => _isResult ? 9f : 7f;

    private static UIManager Ui => UIManager.Instance;

    private static string DestroyedByIronclad => Localization.Get("[ui_battle_destroyed_by]", "Ironclad");

    /// <summary>
    /// Stays empty because Enter doesn't call its base method, so this scene is not registered or
    /// loaded; the sandbox battle supplies the objects.
    /// </summary>
    public override void Build()
    {
    }

    protected override void Enter(IReadOnlyList<string> arguments)
    {
        // With no argument, the first exhibit is shown. An unknown name throws with the list of
        // valid ones, before a battle is created.
        var name = arguments.Count > 0 ? arguments[0] : Exhibits.Keys.First();
        if (!Exhibits.TryGetValue(name, out var exhibit))
            throw new ArgumentException($"\"{name}\" is not one of {string.Join(", ", Exhibits.Keys)}");

        _isResult = Results.Contains(name);
        var sandbox = new SandboxBattle(exhibit.Mode);
        var battle = sandbox.CreateConfiguration();
        // Has to happen between creating the configuration, which tells the map, and starting the
        // battle. It changes the stored settings of that map, so the round time becomes 12 for
        // this run.
        if (name == Countdown)
            Application.Get<MapConfigStorage>().GetConfig(battle.MapIdentifier)!.RoundTime = 12;

        sandbox.Start(battle);
        // Not awaited: Enter returns at once, and the exhibit appears some frames later.
        ShowWhenStarted(exhibit.Show).Forget();
    }

    private static async Task ShowWhenStarted(Action show)
    {
        // Both conditions are needed: the battle can count as started while the starting widget is
        // still open, and the exhibit would then share the screen with it.
        await Step.Until(() => BattleLifecycle.Instance.IsBattleStarted && !Ui.IsWindowOpened<UIBattleStartingWidget>());
        show();
    }

    /// <summary>
    /// For windows that the battle has already opened. Nothing is checked here, so a window missing
    /// from the current mode shows up as a null reference in the calling exhibit.
    /// </summary>
    private static T Opened<T>() where T : Window => Ui.GetWindow<T>()!;

    /// <summary>
    /// Instantiates a template under the input widget, for components that are not opened as
    /// windows themselves. The input widget must therefore be open.
    /// </summary>
    private static T Create<T>() where T : Component => ObjectTemplates.Create<T>(Opened<InputWidget>().Transform)!;

    /// <summary>
    /// Searches the scene anew at each call and throws if there is no enemy vehicle, so it can be
    /// used only while a battle with opponents is running.
    /// </summary>
    private static VehicleBehaviour Enemy() => EngineScenes.Find<VehicleBehaviour>().First(vehicle => vehicle.IsEnemy);

    /// <summary>
    /// The side becomes part of the text's key: "ally" gives
    /// [ui_global_info_message_ally_captured_control_point], with the name of the point filled in.
    /// </summary>
    private static string Captured(string side) =>
        Localization.Get($"[ui_global_info_message_{side}_captured_control_point]", Localization.Get("[point_01_name]"));

    private static void ShowKills()
    {
        Opened<KillStreakWidget>().Announce(KillRateType.MultiKill, 2);
        Opened<BattleLogContainerWidget>().AddLog("Marta", "Pike", BattleLogContainerWidget.LogType.AllyKilledEnemy);
        // The markup in this name shows how the log copes with a player name that contains tags.
        Opened<BattleLogContainerWidget>().AddLog("<size=900%>", "Lena", BattleLogContainerWidget.LogType.EnemyKilledAlly);
    }

    private static void ShowHints()
    {
        var controls = Opened<InputWidget>().JoystickContainer;
        controls.MoveHint.Show(GestureHint.Gesture.SwipeUp);
        controls.FireHint.Show(GestureHint.Gesture.SwipeLeft);
        controls.AbilityHint.Show(GestureHint.Gesture.SwipeUp);
        controls.FireHint.Label.Value = Localization.ForDevice("[tutorial_info_joystick_aiming_attack]");
        controls.FireHint.Label.Object.SetActive(true);
    }

    private static void ShowModeHint()
    {
        // Removes the entry key_game_mode_trained_TeamDeathmatch before the widget opens, so that
        // it finds no value left from an earlier showing.
        StoredSettings.Delete("key_game_mode_trained_" + Deathmatch);
        Ui.Show<TeamDeathMatchTutorialWidget>();
    }

    private static void ShowFlyingLetter() =>
        new ControlSectorsCaptureEffectEvent(FiringRange.Hero.Object, sectorId: 1, FiringRange.Hero.Character.TeamIndex).Launch();

    private static void SendEmoji() =>
        new BattleEmojiTask(FiringRange.Hero.VehicleId, Opened<EmojiWidget>().Cells[0].Config!.Id).Launch();

    private static async Task KeepConnectionSign()
    {
        // Asks for the alert again each frame. The loop ends by itself when the widget closes, and
        // does nothing if it was not open.
        while (Ui.IsWindowOpened<ConnectionQualityWidget>())
        {
            Opened<ConnectionQualityWidget>().ShowBadInternetAlert();
            await Step.NextFrame();
        }
    }

    private static void ShowMissions()
    {
        var tray = Opened<BattleMissionsWidget>();
        // Gives three states in one tray: 0 of 6 and failed, 3 of 6 under way, and 6 of 6.
        tray.ShowMissions([.. Enumerable.Range(0, 3).Select(i => new Mission { Counter = 3 * i, MaxCounter = 6, IsFailed = i == 0 })]);
        // Passes the tray a made-up press, as if the player had touched it.
        tray.TrayHandler.OnPointerDown(new PointerEvent());
    }

    private static void PointAtEnemy()
    {
        Opened<PointerTargetWidget>().SpawnPointer(Enemy());
        new BestScoreCharacterEvent(Enemy().Character.CharacterId).Launch();
    }

    private static void ShowEnd(BattleResultType result, int allyScore, int enemyScore) =>
        ShowAfterBattle<BattleEndWidget>(new BattleEndWidgetArgs(Deathmatch, result, allyScore, enemyScore, false, true));

    private static void ShowResult()
    {
        // Each owner in the battle must have an opponent, as the results below read its user id.
        var opponents = OwnerManager.Instance.Owners.Select(owner => owner.GetOpponent()!).ToList();
        // Derives varied but repeatable scores from the position in the list. Since 7 leaves 1
        // when divided by 6, kills run 0 to 5 and start over; the fifth player (i = 4) gets 4
        // kills, 0 deaths and 1 assist.
        var scores = opponents.Select((opponent, i) =>
            new OpponentResult { UserId = opponent.UserId, Kills = i * 7 % 6, Deaths = i % 4, Assists = i % 3 });
        var result = new BattleResult
        {
            GameMode = BattleLifecycle.Instance.GameMode, Opponents = opponents, OpponentsResult = [.. scores],
        };
        Ui.Show<BattleRewardBackground>();
        ShowAfterBattle<BattleResultWindow>(new BattleResultWindowArgument(
            new BattleResultParam { Value = result }, BattleResultType.Victory, null));
    }

    private static void ShowScoreRows()
    {
        foreach (var (index, name) in ((string[])["Marta", "Rook", "Pike"]).Index())
        {
            // Rows are 52 high and 58 apart, which leaves a gap of 6. The scores fall by 25: Marta
            // has 90 in place 1, Rook 65 in place 2 as the player's own row, and Pike 40 in place
            // 3.
            var row = Create<ControlSectorsScoreItem>().At(Alignment.Left, 24f, -58f * index, 380f, 52f);
            row.Setup(90 - 25 * index, index + 1, name, isHero: index == 1);
        }
    }

    private static void ShowKillerModel()
    {
        var stage = ObjectTemplates.Create<KillerShowRoomContainer>()!;
        // Seven units along the world's forward axis, whichever way the hero is facing.
        stage.Transform.Position = FiringRange.Hero.Transform.Position + Vector3.Forward * 7f;
        stage.ReDraw(Enemy().Owner!.GetOpponent()!.VehicleIdentifier);
    }

    private static void ShowPlayerCard()
    {
        var (card, player) = (Create<BattleResultPlayerInfo>(), Enemy().Owner!.GetOpponent()!);
        (card.LabelUserName.Value, card.LabelLevel.Value, card.LabelTrophies.Value) = (player.PlayerName, "7", "1250");
        card.LabelVehicleName.Value = Localization.OfVehicle(player.VehicleIdentifier, "title");
        card.ImageVehicle.Sprite = VehiclesRegistry.Instance!.GetVehicleSprite(player.VehicleIdentifier);
        // The card was created directly rather than shown by the window manager, so closing it has
        // to destroy its object here.
        card.OnCloseCallback += card.Object.Destroy;
        foreach (var level in (int[])[2, 1, 0])
            card.SpawnGear(isAlly: false, new GearSlot { Level = level });
    }

    /// <summary>
    /// The total decides which part of the trophy road is seen: 18 is near its start, while the
    /// other two callers pass 4 below and 91 above the last requirement. If that were 1000, they
    /// would pass 996 and 1091.
    /// </summary>
    private static void ShowReward(int trophies)
    {
        Ui.Show<BattleRewardBackground>();
        var config = new BattleRewardWindowConfig
        {
            GameMode = Deathmatch, GoldTotal = 1250, GoldAdd = 40, GoldBonus = 25,
            TrophiesTotal = trophies, TrophiesAdd = 3, TrophiesBonus = 4, ExpAdd = 60, ExpBonus = 50,
        };
        // Runs when the reward window calls back, and terminates the round, which until then is
        // finished but still there.
        ShowAfterBattle<BattleRewardWindow>(new BattleRewardWindowArgument(
            config, static () => BattleLifecycle.Instance.TerminateRound(DisconnectCode.ClientForceClose)));
    }

    /// <summary>
    /// Brings the battle to its end before the window appears: the round is finished, then its
    /// interfaces are disabled, and the window is opened last, on top of what remains. The
    /// arguments may be null, as for "lesson-end".
    /// </summary>
    private static void ShowAfterBattle<T>(IWindowArgs? args) where T : Window
    {
        BattleLifecycle.Instance.FinishRound();
        BattleLifecycle.Instance.DisableBattleInterfaces();
        Ui.Show<T>(args);
    }
}
