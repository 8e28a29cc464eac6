using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Session.Profile;
using Grimtread.Model.Accounts;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json.Linq;
using Vek.Cloud.Client.Inventory;
using Vek.Core.Identifiers;
using Vek.Engine.Storage;
using Vek.Toolkit.Device;

namespace Grimtread.Client.Tests.Session;

public sealed class ProfileTests : IDisposable
{
    private readonly TestClient _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void The_stored_record_keeps_its_names_and_reads_back()
    {
        LocalStorage.Model.VehicleLobbyNotifications.Add(VehicleConfig.Identifier.Sniper);
        LocalStorage.SetPreferredRegion(RegionType.NorthAmerica);
        var stored = JObject.Parse(StoredSettings.GetText("local_storage"));
        LocalStorage.Load();

        Assert.Equal(
            "last_lobby_server_host preferred_language preffered_region last_passport_timestamp last_passport_hash last_match_config "
            + "device_id user_id saved_analytics_events saved_notifications saved_notifications_time vehicles_lobby_notifications "
            + "scheduled_notifications proposed_friend bot_friend friend_invitation_history facebook_id google_id apple_id "
            + "last_launched_version is_tutorial_completed",
            string.Join(' ', stored.Properties().Select(property => property.Name)));
        Assert.Equal("vehicle_sniper", (string?)stored["vehicles_lobby_notifications"]![0]);
        Assert.Equal([VehicleConfig.Identifier.Sniper], LocalStorage.Model.VehicleLobbyNotifications);
        Assert.Equal(RegionType.NorthAmerica, LocalStorage.GetPreferredRegion());
    }

    [Theory]
    [InlineData("""{"is_tutorial_completed": tr""", true)]
    [InlineData("[1]", true)]
    [InlineData("""{"preferred_language": "many"}""", true)]
    [InlineData("""{"saved_analytics_events": null, "bot_friend": null}""", false)]
    public void A_damaged_record_gives_the_defaults_and_keeps_the_device_id(string text, bool isDamaged)
    {
        var deviceId = DeviceId.Value;
        StoredSettings.SetText("local_storage", text);

        LocalStorage.Load();

        Assert.Equal(isDamaged, _client.Log.Errors.Any());
        Assert.Empty(LocalStorage.SavedAnalyticsEvents);
        Assert.Empty(LocalStorage.Model.BotFriends);
        Assert.Equal(deviceId, DeviceId.Value);
    }

    [Fact]
    public void A_damaged_member_costs_only_itself_and_a_newer_one_survives()
    {
        StoredSettings.SetText("local_storage", """{"preferred_language": "many", "camera": {"zoom": 2}, "user_id": "77"}""");
        LocalStorage.Load();
        LocalStorage.IsBattleTutorialCompleted = true;

        var stored = JObject.Parse(StoredSettings.GetText("local_storage"));
        Assert.Equal((0, "77", 2), ((int)stored["preferred_language"]!, (string?)stored["user_id"], (int)stored["camera"]!["zoom"]!));
    }

    [Fact]
    public void A_stage_reached_in_battle_outlives_the_older_one_of_the_next_login()
    {
        var tutorial = LocalProfile.Instance.Tutorial;
        var serverStage = InventoryManager.Instance.GetInventoryItem<byte>(InventoryCode.Tutorial.CurrentStage);
        serverStage.OnChange += (_, _) => _ = tutorial.CurrentStage;

        tutorial.CurrentStage = 13;
        Assert.Equal((true, false), (LocalStorage.IsBattleTutorialCompleted, tutorial.IsCompleted));

        serverStage.Value = 0;
        tutorial.OnLogin();
        var restarted = new LocalProfile.TutorialData(); // the game was closed before the stage reached the server
        Assert.Equal((13, 13), (restarted.CurrentStage, serverStage.Value));
        restarted.OnLogin();
        Assert.False(StoredSettings.Has("tutorial_unsent_stage"));

        tutorial.CurrentStage = 200;
        Assert.Equal((14, true), (tutorial.CurrentStage, tutorial.IsCompleted));
    }

    [Fact]
    public void Reading_the_stage_before_it_has_arrived_does_not_undo_a_completed_tutorial()
    {
        InventoryManager.Instance.GetInventoryItem<bool>(InventoryCode.Tutorial.IsCompleted).Value = true;

        Assert.Equal(0, LocalProfile.Instance.Tutorial.CurrentStage);
        Assert.True(LocalProfile.Instance.Tutorial.IsCompleted);
    }
}
