using Grimtread.Client.App.Scenes;
using Grimtread.Client.Lobby;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Tutorial.Lobby;
using Grimtread.Model;
using Grimtread.Model.Play;
using Grimtread.Model.Vehicles;
using Vek.Engine.Routines;
using Vek.Engine.Scenes;
using Vek.Engine.Storage;

namespace Grimtread.Client.App.Sandbox;

/// <summary>The lobby without any server, for the gallery, tests and benchmarks. Every request fails.</summary>
public static class SandboxLobby
{
    public const int Trophies = 50;
    public const int Gold = 1250;

    private const string SceneName = "sandbox lobby";

    /// <summary>
    /// Turns the player of <see cref="SandboxProfile.Load"/> into one who is a few battles in: two vehicles, talent points to spend and
    /// rewards to claim.
    /// </summary>
    public static void LoadProfile()
    {
        var (profile, vehicles) = (LocalProfile.Instance, PlayConfigStorage.PlayConfig.AvailableVehicles);
        var levels = Application.Get<VehicleConfigStorage>().GetConfig(vehicles[0])!.Levels;
        profile.Slots.VehicleSlots.Value =
        [
            new VehicleSlot { VehicleConfigId = vehicles[0], Level = 1, Experience = (levels[3] + levels[4]) / 2, Talents = [1, 2] },
            new VehicleSlot { VehicleConfigId = vehicles[1], Level = 1 },
        ];
        profile.User.TrophyRoad.Value = profile.User.TotalTrophies.Value = Trophies;
        profile.User.TrophyRoadClaimed.Value = 1 << 1;
        profile.Currency.Secondary.Value = Gold;
        InternalLocalProfile.SetGameModePresented(GameMode.TeamDeathmatch);
        InternalLocalProfile.IncrementTotalBattlesPlayed();
        StoredSettings.SetInt(TutorialLobbyWidget.PrefsKey, 1);
    }

    /// <summary>Loads the lobby scene and completes when the main screen is open.</summary>
    public static async Task Open()
    {
        var isLoaded = false;
        EngineScenes.Register(SceneName, () =>
        {
            LobbySceneBuilder.Build();
            isLoaded = true;
        });
        EngineScenes.Load(SceneName);
        await Step.Until(() => isLoaded);
        ActivateLobbySceneTask.OpenWindows();
    }
}
