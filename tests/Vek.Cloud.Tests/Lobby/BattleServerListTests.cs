using Vek.Cloud.Lobby;
using Vek.Cloud.Server;

namespace Vek.Cloud.Tests.Lobby;

public sealed class BattleServerListTests : IDisposable
{
    private readonly LobbyServer _lobby;

    public BattleServerListTests()
    {
        ServerConfig.LocalMode.EnableLobbyLocalGameRelation = true;
        _lobby = new LobbyServer();
    }

    private IEnumerable<string> Mirrors =>
        _lobby.Storage.GetContextList<BattleReflectionContext>().Select(mirror => $"{mirror.Identifier.Identifier}: {mirror.Online}");

    public void Dispose() => _lobby.Dispose();

    [Fact]
    public void The_lobby_mirrors_the_master_servers_list()
    {
        var tech = Assert.Single(_lobby.Storage.GetContextList<TechContext>());
        Assert.Equal(["1: 0"], Mirrors); // the battle server of this machine

        tech.UpdateReflections([Server(7, online: 3), Server(8, online: 1), Server(9, online: 0, available: 0)]);
        Assert.Equal(["7: 3", "8: 1"], Mirrors);

        tech.UpdateReflections([Server(7, online: 5), Server(8, online: 1, available: 0), Server(9, online: 0)]);
        Assert.Equal(["7: 5", "9: 0"], Mirrors);

        tech.UpdateReflections(null);
        Assert.Equal(["7: 5", "9: 0"], Mirrors);

        tech.UpdateReflections([]);
        Assert.Empty(Mirrors);
        Assert.Null(RoomJoiningComponent.SelectGameServer(tech, 1));
    }

    [Fact]
    public void Players_reach_the_server_that_took_over_an_id()
    {
        var tech = _lobby.Storage.GetContextList<TechContext>()[0];
        tech.UpdateReflections([Server(7, online: 3, port: 4040)]);
        tech.UpdateReflections([Server(7, online: 1, port: 4050)]); // the master server has restarted and reassigns ids
        Assert.Equal(4050, RoomJoiningComponent.SelectGameServer(tech, 1)!.PortUdp);
        Assert.Equal(["7: 2"], Mirrors);
    }

    [Fact]
    public void The_least_loaded_server_with_capacity_is_chosen_and_reserved()
    {
        var tech = _lobby.Storage.GetContextList<TechContext>()[0];
        tech.UpdateReflections(
            [Server(1, 6, maxOnline: 10), Server(2, 7, maxOnline: 0), Server(3, 7, maxOnline: 100), Server(4, 7, maxOnline: 100)]);

        Assert.Equal([4, 2, 3, 1], new[] { 4, 4, 4, 3 }.Select(Choose));
        Assert.Equal(["1: 9", "2: 11", "3: 11", "4: 11"], Mirrors);

        tech.UpdateReflections([Server(1, 10, maxOnline: 10)]);
        Assert.Equal([null, 1], new[] { 1, 0 }.Select(Choose)); // no players come to a solo battle's server

        int? Choose(int players) => RoomJoiningComponent.SelectGameServer(tech, players)?.Identifier;
    }

    private static BattleServerReflection Server(int id, int online, int maxOnline = 0, int available = 1, int port = 4040) =>
        new() { BattleServerId = id, PortUdp = port, TotalOnline = online, MaxOnline = maxOnline, Available = available };
}
