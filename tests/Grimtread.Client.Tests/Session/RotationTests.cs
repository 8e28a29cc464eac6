using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.Tests.Lobby;
using Grimtread.Client.Unplaced.Lobby;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Client.LobbyServer;
using Vek.Cloud.Messages;
using Vek.Core.Time;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Client.Tests.Session;

public sealed class RotationTests : IDisposable
{
    private readonly TestClient _client = TestClient.WithProfile();

    private static BattleRotationManager Rotation => BattleRotationManager.Instance;

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData(GameMode.ResourceHunting, 500, GameMode.BattleIO)]
    [InlineData(GameMode.BattleIO, 0, GameMode.BattleIOTutorial)]
    [InlineData(GameMode.BattleRoyal, 0, GameMode.BattleRoyalTutorial)]
    [InlineData(GameMode.BattleRoyal, -1, GameMode.BattleIO)]
    [InlineData(GameMode.TeamDeathmatch, -1, GameMode.BattleIO)]
    [InlineData(GameMode.TeamDeathmatch, 0, GameMode.TeamDeathmatch)]
    public void The_selected_mode_is_played_once_it_is_unlocked_and_trained(GameMode selected, int trophiesBeyondStep, GameMode played)
    {
        LocalProfile.Instance.User.TrophyRoad.Value = BattleRotationManager.GetTrophiesRequirement(selected) + trophiesBeyondStep;
        Rotation.SetGameMode(selected);

        Assert.Equal(played, Rotation.GetRotationConfig().Mode);
    }

    [Theory]
    [InlineData(0, 5, MapConfig.Identifier.TeamDeathMatch01)]
    [InlineData(1, 5, MapConfig.Identifier.ControlSectors01)]
    [InlineData(10, 5, MapConfig.Identifier.ControlSectors02)]
    [InlineData(59, 5, MapConfig.Identifier.TeamDeathMatch01)]
    [InlineData(6, 0, MapConfig.Identifier.ControlSectors02)]
    public void The_map_follows_the_minute(int minute, float minutesPerMap, MapConfig.Identifier map)
    {
        Clock.Replace(new FakeTimeProvider(new DateTimeOffset(2030, 1, 1, 12, minute, 0, TimeSpan.Zero)));
        PlayConfigStorage.PlayConfig.RotationMapChangeTime = minutesPerMap;
        LocalProfile.Instance.User.TrophyRoad.Value = 500;
        Rotation.SetGameMode(GameMode.TeamDeathmatch);

        Assert.Equal(map, Rotation.GetRotationConfig().Map);
    }

    [Fact]
    public void The_map_follows_the_lobby_servers_clock_even_right_after_a_solo_battle()
    {
        using var lobby = new TestLobby();
        LocalProfile.Instance.User.TrophyRoad.Value = 500;
        Rotation.SetGameMode(GameMode.TeamDeathmatch);
        LobbyServerManager.Instance.OnAuthorized(SandboxProfile.UserId);

        var timeSync = new TimeSyncEvent();
        var quarterPast = new DateTimeOffset(2030, 1, 1, 12, 15, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();
        timeSync.ServerTimestamp.Read(DataReader.GetBinaryReader(BitConverter.GetBytes(quarterPast)));
        lobby.Send(timeSync);
        TimeInfo.ResetTimeSync(hard: true); // as a solo battle does
        Assert.Equal(MapConfig.Identifier.TeamDeathMatch01, Rotation.GetRotationConfig().Map);

        lobby.Client.StepSeconds(60);
        Assert.Equal(MapConfig.Identifier.ControlSectors01, Rotation.GetRotationConfig().Map);
    }

    [Fact]
    public void A_mode_without_maps_falls_back_to_the_default()
    {
        LocalProfile.Instance.User.TrophyRoad.Value = 500;
        PlayConfigStorage.PlayConfig.AvailableRotations.Clear();
        Rotation.SetGameMode(GameMode.ControlSectors);

        Assert.Equal(GameMode.BattleIO, Rotation.GetRotationConfig().Mode);
    }

    [Fact]
    public void A_reached_mode_stays_locked_until_it_has_been_presented()
    {
        LocalProfile.Instance.User.TrophyRoad.Value = 500;
        Assert.True(BattleRotationManager.IsGameModeLocked(GameMode.BattleRoyal));

        InternalLocalProfile.SetGameModePresented(GameMode.BattleRoyal);
        Assert.False(BattleRotationManager.IsGameModeLocked(GameMode.BattleRoyal));
    }

    [Theory]
    [InlineData(90_061, "1d 1h 1m")]
    [InlineData(86_459, "1d 0m")]
    [InlineData(59, "0m")]
    public void A_timer_leaves_out_empty_days_and_hours(int seconds, string text) =>
        Assert.Equal(text, BattleRotationTimer.GetFormatedTimer(seconds, "[ui_lobby_select_battle_window_item_timer_mask]"));
}
