using Vek.Cloud.Server;
using Vek.Core.Logging;

namespace Vek.Cloud.Lobby;

/// <summary>The lobby's record of one battle server: its address and load, including players who haven't arrived yet.</summary>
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
            return expectedPlayers > 0 && _maxOnline != 0 && expectedPlayers + _totalOnline >= _maxOnline;
    }

    /// <summary>
    /// Checks whether a listed server is this one. Also compares the address, because a restarted master server reassigns IDs.
    /// </summary>
    public bool IsMirrorOf(BattleServerReflection server) =>
        Identifier.Identifier == server.BattleServerId && Identifier.Ip == server.Ip && Identifier.PortUdp == server.PortUdp;

    /// <summary>Adds expected players to the load, until the server's next report overwrites it.</summary>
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
