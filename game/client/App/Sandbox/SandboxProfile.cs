using Grimtread.Client.Session.Profile;
using Grimtread.Model.Emojis;
using Grimtread.Model.Loading;
using Grimtread.Model.Play;
using Grimtread.Model.Tutorials;
using Grimtread.Model.Vehicles;
using Vek.Cloud.Client;
using Vek.Cloud.Client.Inventory;
using Vek.Core.Configuration;
using Application = Grimtread.Model.Application;

namespace Grimtread.Client.App.Sandbox;

/// <summary>Does what the loading pipeline and a lobby server would do, so that screens and battles can be opened on their own.</summary>
public static class SandboxProfile
{
    public const int UserId = 1;
    public const string PlayerName = "Player";

    /// <summary>
    /// Loads the shipped configuration and fills in a player who has finished the tutorial and owns every vehicle. Call it after
    /// <see cref="ClientBootstrap.Initialize"/>, with a user folder that may be overwritten.
    /// </summary>
    public static void Load()
    {
        LoadConfiguration();
        InventoryManager.Instance.IsIsolatedTutorial = true;
        CloudEngine.Instance.ChangeUserId(UserId);
        CloudEngine.Instance.ChangePlayerName(PlayerName);

        var (profile, play) = (LocalProfile.Instance, PlayConfigStorage.PlayConfig);
        var (user, currency) = (profile.User, profile.Currency);
        user.SetUserId(UserId);
        user.SetAccessData(isDeveloper: true, isGameMaster: false);
        user.SelectedVehicleId = user.CurrentVehicleId = play.DefaultVehicle;
        user.TrophyRoad.Value = user.TotalTrophies.Value = 0;
        user.TrophyRoadClaimed.Value = 0;
        user.ClaimedRewardIds.Value = [];
        currency.Secondary.Value = play.DefaultGold;
        currency.Primary.Value = currency.Ticket.Value = currency.PrimaryToken.Value = currency.SecondaryToken.Value = 0;
        profile.Slots.GearSlots.Value = [];
        profile.Slots.CommanderSlots.Value = [];
        profile.Slots.VehicleSlots.Value =
            play.AvailableVehicles.ConvertAll(vehicle => new VehicleSlot { VehicleConfigId = vehicle, Level = 1 });
        profile.Emoji.UserEmojis.Value = profile.Emoji.UserActiveEmojis.Value =
            [.. Application.Get<EmojiConfigStorage>().GetConfig()!.DefaultEmojis];
        profile.Tutorial.CurrentStage = (byte)TutorialStageType.Completed;
    }

    // File by file, because the task that loads them all spreads them over frames.
    private static void LoadConfiguration()
    {
        var files = GlobalConfig.GetConfigNotSingletoneBindings(Application.Environment, UserCategory.A);
        ConfigStorageCollection.Instance.GetStorageCollector(UserCategory.A)!.InitConfigStorages(files.Values);
        LocalConfigVersionStorage.Instance.LoadOnce();
        foreach (var (file, storage) in files)
        {
            new LoadBaseConfigTask(file, storage, onlyLocal: true).Launch();
            if (!storage.ConfigInited)
                throw new InvalidOperationException($"The shipped {file.File} could not be loaded");
        }

        ClientBootstrap.ApplyGameConfig();
    }
}
