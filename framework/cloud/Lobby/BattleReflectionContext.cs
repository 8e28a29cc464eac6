using Vek.Cloud.Server;
using Vek.Core.Logging;

namespace Vek.Cloud.Lobby;

/// <summary>Stands in the lobby for one battle server: who it is and how full it is, players counted who are still on their way.</summary>
public sealed class BattleReflectionContext(BattleServerReflection reflection, ContextStorage storage) : BaseContext(storage)
{
    private readonly Lock _lock = new();
    private int _totalOnline = reflection.TotalOnline;
    private int _maxOnline = reflection.MaxOnline;

    public BattleServerIdentifier Identifier { get; } =
        new(reflection.BattleServerId, reflection.Ip, reflection.PortUdp, reflection.PortTcp);

    public int Online
    {
        get
        {
            lock (_lock)
                return _totalOnline;
        }
    }

    public bool IsFull(int expectedPlayers)
    {
        lock (_lock)
            return _maxOnline != 0 && expectedPlayers + _totalOnline >= _maxOnline;
    }

    /// <summary>
    /// Whether this is the server that the master server lists. One that has started anew gives the same id to somebody else.
    /// </summary>
    public bool IsMirrorOf(BattleServerReflection server) =>
        Identifier.Identifier == server.BattleServerId && Identifier.Ip == server.Ip && Identifier.PortUdp == server.PortUdp;

    /// <summary>Counts players before they arrive, until the server's next report.</summary>
    public void IncreaseOnline(int expectedPlayers)
    {
        lock (_lock)
            _totalOnline += expectedPlayers;
    }

    public void UpdateReflection(BattleServerReflection reflection)
    {
        lock (_lock)
        {
            _totalOnline = reflection.TotalOnline;
            _maxOnline = reflection.MaxOnline;
        }
    }

    [OnStartContextHandler]
    internal void OnStart() => Log.Info("Game server context started " + Identifier);
}
