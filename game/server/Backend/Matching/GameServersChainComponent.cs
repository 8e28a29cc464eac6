using Grimtread.Server.Hosting;
using Vek.Cloud.Lobby;
using Vek.Cloud.Service.Context;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network.Dispatch;

namespace Grimtread.Server.Backend.Matching;

/// <summary>
/// Caches the tier of each lobby server and its chain: the battle servers that take its groups. A negative lobby id stands for a lobby
/// without a master server, whose battles run on this machine. Use it on its context's fiber only.
/// </summary>
public sealed class GameServersChainComponent : IContextComponent
{
    private const int LocalBattlePort = 4040;

    /// <summary>Milliseconds between two refreshes, once the chain of every lobby server that asks is known.</summary>
    private const long RefreshPeriod = 5000;

    private readonly Dictionary<int, MasterServerProvider.ServerChain> _chains = [];
    private readonly HashSet<int> _fullChains = []; // since the last refresh, by lobby id
    private BaseContext _context = null!;
    private long _nextRefresh;
    private (int All, int Valid) _lastCounts = (-1, -1);

    public void Init(BaseContext context) => _context = context;

    /// <summary>Whether the master server has named a battle server for the lobby. If not, the next refresh is brought forward.</summary>
    public bool HasChain(int lobbyServerId)
    {
        if (lobbyServerId < 0 || _chains.ContainsKey(lobbyServerId))
            return true;
        _nextRefresh = 0;
        return false;
    }

    public int GetLobbyServerTier(int lobbyServerId) =>
        lobbyServerId < 0 ? lobbyServerId : _chains.GetValueOrDefault(lobbyServerId)?.LobbyMachine?.TierId ?? 0;

    /// <summary>
    /// Returns the least loaded server with free slots and counts the players toward its load. When all are full, the first is returned one
    /// last time, and then null until the next refresh. A battle to which no players come gets a server in any case.
    /// </summary>
    public BattleServerReflection? SelectBattleServer(int lobbyServerId, int expectedPlayers)
    {
        if (lobbyServerId < 0)
            return new BattleServerReflection { Ip = "127.0.0.1", PortUdp = LocalBattlePort };
        if (_chains.GetValueOrDefault(lobbyServerId)?.BattleServers is not [var first, ..] servers)
            return null;

        if (expectedPlayers > 0)
            servers = servers.FindAll(server => server.TotalOnline + expectedPlayers <= server.MaxOnline);
        if (servers.MinBy(server => server.TotalOnline) is not { } chosen)
            return _fullChains.Add(lobbyServerId) ? first : null;
        chosen.TotalOnline += expectedPlayers;
        return chosen;
    }

    public void OnServersChainResponse(List<MasterServerProvider.ServerChain>? chains)
    {
        if (chains == null)
        {
            Log.Info("master :: failed to get game servers chain");
            return;
        }

        var valid = chains.FindAll(chain => chain is { LobbyServer: not null, BattleServers.Count: > 0 });
        _chains.Clear();
        _fullChains.Clear();
        foreach (var chain in valid)
            _chains[chain.LobbyServer!.LobbyServerId] = chain;

        var counts = (All: chains.Count, Valid: valid.Count);
        var logLevel = counts == _lastCounts ? 1 : 0;
        Log.Info($"master :: servers chain received, all count = {counts.All}, valid count = {counts.Valid}", logLevel);
        _lastCounts = counts;
    }

    /// <summary>Refreshes at every tick while no chain is known, so that a deployment is ready as soon as its servers are.</summary>
    [UpdateHandler(500)]
    public void Update()
    {
        var now = TimeInfo.LocalTimestamp;
        if (!GameServerConfig.Master.IsConfigured || (_chains.Count > 0 && now < _nextRefresh))
            return;
        _nextRefresh = now + RefreshPeriod;
        MasterServerProvider.GetGameServers(_context, OnServersChainResponse);
    }
}
