/*
 * Ties each lobby window, popup and list item to the static Build method that creates it. Register
 * first lets LobbyModels register its own entries, then passes the Build methods to
 * ObjectTemplates as delegates, calling none of them itself. The type argument is the key, and the
 * entries are grouped by the screen they belong to.
 */
using Grimtread.Client.Lobby.Hangar;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Presentations;
using Grimtread.Client.Lobby.Settings;
using Grimtread.Client.Lobby.Talents;
using Grimtread.Client.Lobby.TrophyRoad;
using Grimtread.Client.Lobby.Vehicles;
using Grimtread.Client.Unplaced.Boxes;
using Grimtread.Client.Unplaced.Leagues;
using Grimtread.Client.Unplaced.Lobby;
using Grimtread.Client.Unplaced.Missions;
using Grimtread.Client.Unplaced.Upgrades;
using Vek.Engine.Templates;

namespace Grimtread.Client.Lobby;

public static class LobbyTemplates
{
    public static void Register()
    {
        LobbyModels.Register();

        // GameModeWindow reaches this widget through its static Show and Hide, not through
        // UIManager directly.
        ObjectTemplates.Register<LobbyBlurWidget>(LobbyBlurWidget.Build);
        // GameModeWindow shows this window again when it closes, after hiding all others.
        ObjectTemplates.Register<LobbyMainInterface>(LobbyMainInterface.Build);
        // ResourcesGroupWidget.Build returns a plain SceneObject, so the compiler can't tell it
        // from another class's Build with the same signature. Keep the type argument and the Build
        // method of a line on the same class. ResourceWidget and ResourceAnimation have no entry
        // because this Build creates both.
        ObjectTemplates.Register<ResourcesGroupWidget>(ResourcesGroupWidget.Build);

        ObjectTemplates.Register<LobbySelectVehicleWindow>(LobbySelectVehicleWindow.Build);
        // Items have a key and a Build method of their own, apart from the window they are named
        // after, so both lines are needed when such a pair is added.
        ObjectTemplates.Register<LobbySelectVehicleWindowItem>(LobbySelectVehicleWindowItem.Build);
        ObjectTemplates.Register<LobbyVehicleWindow>(LobbyVehicleWindow.Build);
        ObjectTemplates.Register<LobbyVehicleConfirmWindow>(LobbyVehicleConfirmWindow.Build);

        ObjectTemplates.Register<VehicleTalentsWindow>(VehicleTalentsWindow.Build);
        ObjectTemplates.Register<VehicleTalentsWindowItem>(VehicleTalentsWindowItem.Build);
        ObjectTemplates.Register<VehicleTalentsWindowArrow>(VehicleTalentsWindowArrow.Build);
        ObjectTemplates.Register<VehicleTalentsResetWindow>(VehicleTalentsResetWindow.Build);
        ObjectTemplates.Register<VehicleTalentsConfirmWindow>(VehicleTalentsConfirmWindow.Build);

        // ResourceWidget checks whether this window is open to decide if a gain sends coins
        // flying.
        ObjectTemplates.Register<LobbyTrophyWindow>(LobbyTrophyWindow.Build);
        ObjectTemplates.Register<LobbyTrophyWindowItem>(LobbyTrophyWindowItem.Build);
        ObjectTemplates.Register<LobbyTrophyWindowProgressItem>(LobbyTrophyWindowProgressItem.Build);
        ObjectTemplates.Register<GameModePresentationWindow>(GameModePresentationWindow.Build);
        ObjectTemplates.Register<VehiclePresentationWindow>(VehiclePresentationWindow.Build);

        ObjectTemplates.Register<SettingsWindow>(SettingsWindow.Build);
        ObjectTemplates.Register<LanguageWindow>(LanguageWindow.Build);
        ObjectTemplates.Register<RegionWindow>(RegionWindow.Build);
        ObjectTemplates.Register<ChangeNameWindow>(ChangeNameWindow.Build);

        ObjectTemplates.Register<LobbyBoxWindow>(LobbyBoxWindow.Build);
        ObjectTemplates.Register<BoxWidget>(BoxWidget.Build);
        ObjectTemplates.Register<BoxItemWidget>(BoxItemWidget.Build);
        ObjectTemplates.Register<AdditionalItemWidget>(AdditionalItemWidget.Build);
        ObjectTemplates.Register<BoxesGroupWidget>(BoxesGroupWidget.Build);

        ObjectTemplates.Register<LeaguesWindow>(LeaguesWindow.Build);
        ObjectTemplates.Register<LeaguesWindowLeague>(LeaguesWindowLeague.Build);
        ObjectTemplates.Register<LeaguesWindowLeagueProgress>(LeaguesWindowLeagueProgress.Build);
        ObjectTemplates.Register<NewLeaguePopup>(NewLeaguePopup.Build);
        ObjectTemplates.Register<Camera3DItem>(Camera3DItem.Build);

        ObjectTemplates.Register<MissionsWindow>(MissionsWindow.Build);
        ObjectTemplates.Register<PlayerInfoWindow>(PlayerInfoWindow.Build);
        ObjectTemplates.Register<RateUsWindow>(RateUsWindow.Build);
        ObjectTemplates.Register<DailyRewardWindow>(DailyRewardWindow.Build);

        ObjectTemplates.Register<SelectTankWindow>(SelectTankWindow.Build);
        ObjectTemplates.Register<SelectTankItem>(SelectTankItem.Build);
        ObjectTemplates.Register<UpgradeTankWindow>(UpgradeTankWindow.Build);
    }
}
