/*
 * Maps each screen name to an action that fills in sample data and opens windows over the lobby.
 * LobbyScene looks up a name in All and runs its action once the lobby is open, so the actions can
 * use the window manager, the hangar and the player's data directly. Simple entries call Show with
 * fixed arguments, while the others go through helpers that prepare shared state first. Those
 * helpers write to the live profile and user data, so the order of their steps matters.
 */
using Grimtread.Client.App.Loading;
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.Hangar;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Modes;
using Grimtread.Client.Lobby.Presentations;
using Grimtread.Client.Lobby.Settings;
using Grimtread.Client.Lobby.Talents;
using Grimtread.Client.Lobby.TrophyRoad;
using Grimtread.Client.Lobby.Vehicles;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Tutorial.Lobby;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.Unplaced.Boxes;
using Grimtread.Client.Unplaced.Leagues;
using Grimtread.Client.Unplaced.Lobby;
using Grimtread.Client.Unplaced.Missions;
using Grimtread.Client.Unplaced.Upgrades;
using Grimtread.Model;
using Grimtread.Model.Popups;
using Grimtread.Model.Vehicles;
using Vek.Engine.Routines;
using Vek.Engine.Storage;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;
using static Grimtread.Model.Vehicles.VehicleConfig.Identifier;

namespace Grimtread.Gallery;

/// <summary>Opens each of the lobby's screens with sample data.</summary>
internal static class LobbyScreens
{
    /// <summary>
    /// The keys are the names accepted on the command line, and LobbyScene prints them in its
    /// summary. The dictionary is built once, but nothing is shown until an action is invoked.
    /// </summary>
    public static IReadOnlyDictionary<string, Action> All { get; } = new Dictionary<string, Action>
    {
        ["main"] = () => { },
        ["vehicles"] = () => Show<LobbySelectVehicleWindow>(),
        ["vehicle"] = () => Show<LobbyVehicleWindow>(),
        ["locked"] = () => Show<LobbyVehicleWindow>(new LobbyVehicleWindowArgs(Arty01)),
        ["skin"] = () => Show<LobbyVehicleWindow>().Skins.Items[1].Button.Click(),
        ["upgrade"] = () => Show<LobbyVehicleConfirmWindow>(
            new LobbyVehicleConfirmWindowArgs(TankHeavy01, new VehicleUpgradeRequirements { Cost = 2000, Experience = 40 }, false, null)),
        ["talents"] = () => ShowTalents(),
        ["talent-junctions"] = () => Show<VehicleTalentsWindow>(new VehicleTalentsWindowArgs(TankLight02)),
        ["long-vehicle"] = () => Show<LobbyVehicleWindow>(new LobbyVehicleWindowArgs(TankHeavy04)),
        ["talent-help"] = () => ShowTalents().Popup.Open(),
        ["talent-reset"] = () => ShowTalents().ButtonReset.Click(),
        ["talent-point"] = () => ShowTalents().Info.ResetButton.Click(),
        ["talent-card"] = ShowTalentCard,
        ["road"] = () => Show<LobbyTrophyWindow>(),
        ["road-start"] = () => ShowRoadReplay(from: 0, to: 3),
        ["road-replay"] = () => ShowRoadReplay(from: 40, to: SandboxLobby.Trophies),
        ["road-end"] = () => ShowRoadReplay(from: RoadEnd - 5, to: RoadEnd + 3),
        ["road-full"] = ShowFullRoad,
        ["new-vehicle"] = () => DropVehicle().Forget(),
        ["new-mode"] = () => ShowAlone<GameModePresentationWindow>(new GameModePresentationWindowArgs(GameMode.ControlSectors, null)),
        ["modes"] = () => Show<GameModeWindow>(),
        ["settings"] = () => Show<SettingsWindow>(),
        ["language"] = () => Show<LanguageWindow>(),
        ["region"] = () => Show<RegionWindow>(),
        ["name"] = () => Show<ChangeNameWindow>(),
        ["go-battle"] = () => TutorialGoBattleWidget.Show(0f),
        ["walk"] = () => TutorialLobbyWidget.Show(0f),
        ["info"] = () => LobbyInfoWindow.Show("[ui_lobby_upgrade_not_enough_exp]"),
        ["disconnected"] = () =>
            Show<DisconnectedWindow>(new DisconnectedWindowArg(DisconnectedWindowArg.DisconnectCase.LostConnection, null)),
        ["update"] = () => Show<GameUpdateWindow>(new GameUpdateWindowArgs(GameUpdateWindow.UpdateType.Optional)),
        ["maintenance"] = () => Show<MaintenanceWindow>(),
        ["waiting"] = LoadingWindow.Show,
        ["inactive"] = () => Show<InactiveWarningWidget>(),
        ["loading"] = ShowLoading,
        ["box"] = () => ShowBox(clicks: 0),
        ["box-item"] = () => ShowBox(clicks: 3),
        ["box-summary"] = () => ShowBox(clicks: 5),
        ["tokens"] = ShowTokens,
        ["leagues"] = ShowLeagues,
        ["new-league"] = () => Show<NewLeaguePopup>(new NewLeaguePopupArgs(new NewLeaguePopupData { NewLeague = 2 })),
        ["missions"] = ShowMissions,
        ["rate"] = () => Show<RateUsWindow>().Configurate(LobbySamples.RateSchedule, LobbySamples.RateWindows),
        ["daily"] = ShowDailyRewards,
        ["player"] = () => Show<PlayerInfoWindow>(new PlayerInfoWindowArgs(LobbySamples.Player())),
        ["tanks"] = () => Show<SelectTankWindow>(),
        ["tank"] = () => ShowBlurred<UpgradeTankWindow>(new UpgradeTankWindowArgs(TankHeavy01)),
    };

    /// <summary>
    /// Trophies required by the last step of the road. The entry "road-end" replays from 5 below
    /// this value to 3 above it, so it crosses the end. An empty road would throw here.
    /// </summary>
    private static int RoadEnd => LobbyData.Play.TrophyRoad[^1].Required;

    /// <summary>
    /// Opens a window and returns it, so that an entry can go on to fill it or click one of its
    /// buttons.
    /// </summary>
    private static T Show<T>(IWindowArgs? args = null) where T : Window
    {
        UIManager.Instance.Show<T>(args);
        // The window is looked up by type after it was shown. The null check is suppressed, so a
        // missing window would surface only where the caller uses the result.
        return UIManager.Instance.GetWindow<T>()!;
    }

    private static T ShowBlurred<T>(IWindowArgs? args = null) where T : Window
    {
        // The blur is put up before the window that is to stand in front of it.
        LobbyBlurWidget.Show();
        return Show<T>(args);
    }

    private static void ShowAlone<T>(IWindowArgs args) where T : Window
    {
        // The other windows are hidden first, since hiding them afterwards would close the new one
        // too.
        UIManager.Instance.HideAllWindow();
        Show<T>(args);
    }

    /// <summary>
    /// Opens the talents of one heavy tank with the first talent selected. The entries for help,
    /// reset and point click on in the returned window. First throws if the window has no items.
    /// </summary>
    private static VehicleTalentsWindow ShowTalents()
    {
        var window = Show<VehicleTalentsWindow>(new VehicleTalentsWindowArgs(TankHeavy01));
        window.Select(window.Items.First());
        return window;
    }

    private static void ShowTalentCard()
    {
        var window = ShowTalents();
        // The confirm window is given the talents window and one of its items, which is why that
        // window has to be open already.
        Show<VehicleTalentsConfirmWindow>(new VehicleTalentsConfirmWindowArgs(window, window.Items.First(), null, null));
    }

    /// <summary>
    /// Opens the trophy road with two different counts: the stored one under the window's key and
    /// the player's current one. For "road-start" these are 0 and 3.
    /// </summary>
    private static void ShowRoadReplay(int from, int to)
    {
        // Both values are written before the window opens, so that it finds them in place.
        StoredSettings.SetInt(LobbyTrophyWindow.PrefsKey, from);
        LobbyData.User.TrophyRoad.Value = to;
        Show<LobbyTrophyWindow>();
    }

    private static void ShowFullRoad()
    {
        // The modes are marked as presented before the count changes, so whatever reacts to the
        // new count finds them already seen.
        foreach (var reward in LobbyData.Play.TrophyRoad)
            InternalLocalProfile.SetGameModePresented(reward.GameMode);
        // The count lies 91 beyond the last step. No window is opened here, so the lobby itself
        // stays in view.
        LobbyData.User.TrophyRoad.Value = RoadEnd + 91;
    }

    /// <summary>
    /// Plays the arrival of a new vehicle in the hangar: the old one disappears, a box drops, and
    /// the new one is set up before the box opens.
    /// </summary>
    private static async Task DropVehicle()
    {
        var hangar = SelectedVehicleContainer.Instance!;
        UIManager.Instance.HideAllWindow();
        hangar.SelectedVehicle.Hide();
        // Waiting here keeps the new vehicle and its window back until the drop has finished.
        await hangar.SelectedVehicle.DropBox();
        Show<VehiclePresentationWindow>(new VehiclePresentationWindowArgs(TankMedium01, 0, null));
        // The vehicle is shown before OpenBox is called, so that it is already in place when the
        // box opens. Its identifier and the 0 match those given to the window above.
        hangar.SelectedVehicle.Show(TankMedium01, 0);
        hangar.PlayUpgrade();
        await hangar.SelectedVehicle.OpenBox();
    }

    private static void ShowLoading()
    {
        // The window is opened before the event is launched, so that it is there to receive the
        // progress. No further event follows from here, so progress stays at 0.6.
        Show<SceneLoadingWindow>();
        new LoadingSceneProgressEvent(0.6f).Launch();
    }

    /// <summary>
    /// Opens a sample box and taps it the given number of times. The table uses 0 taps for the
    /// closed box, 3 for an item and 5 for the summary.
    /// </summary>
    private static void ShowBox(int clicks)
    {
        var box = Show<LobbyBoxWindow>(new LobbyBoxWindowArgument(LobbySamples.Box(), null)).BoxWidget!;
        // The taps follow each other within one call, without waiting for a frame in between.
        for (var i = 0; i < clicks; i++)
            box.ProcessTap();
    }

    private static void ShowTokens()
    {
        // The balance is set before the widgets are created. They are not windows, so they are
        // placed on the window canvas by hand instead of through Show.
        LocalProfile.Instance.Currency.SecondaryToken.Value = 64;
        var canvas = UIManager.Instance.WindowTransform;
        ObjectTemplates.Create<BoxesGroupWidget>(canvas)!.At(Alignment.Right, -40f, 0f, 440f, 264f);
        ObjectTemplates.Create<AdditionalItemWidget>(canvas)!.Setup(TankFire);
    }

    private static void ShowLeagues()
    {
        // One reward is recorded as claimed before the window is filled, so that the list can be
        // built with that state known.
        LobbyData.User.ClaimedRewardIds.Value = [1];
        ShowBlurred<LeaguesWindow>().Fill(LobbySamples.Leagues, LobbySamples.LeagueRewards());
    }

    private static void ShowMissions()
    {
        LocalProfile.Instance.Currency.PrimaryToken.Value = 50;
        var window = ShowBlurred<MissionsWindow>();
        // Each tab gets its own call for sample missions, and only the daily tab has a road to
        // configure.
        window.DailyMissionTab.ShowMissions(LobbySamples.Missions());
        window.DailyMissionTab.MissionsRoad.Configurate(LobbySamples.MissionRoad);
        window.WeeklyMissionTab.ShowMissions(LobbySamples.Missions());
    }

    private static void ShowDailyRewards()
    {
        var cells = Show<DailyRewardWindow>().Cells;
        // Days count from 1 and cells from 0, and the last cell is left out. With 7 cells the loop
        // fills days 1 to 6 with 50 to 300 gold: days 1 and 2 are claimed, day 3 is active and the
        // rest are regular.
        for (var day = 1; day < cells.Count; day++)
            cells[day - 1].Show(day, LobbySamples.Gold(day * 50), day == 3 ? DailyRewardStatus.Active : DailyRewardStatus.Regular, day < 3);
        // The last day gets a large box instead of gold. This line needs at least one cell.
        cells[^1].Show(cells.Count, LobbySamples.LargeBox, DailyRewardStatus.Special, isClaimed: false);
    }
}
