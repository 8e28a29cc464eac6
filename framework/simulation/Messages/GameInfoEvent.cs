using System.Collections.Concurrent;
using Vek.Network;
using Vek.Cloud.Messages;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>The changes in a room's world during its last tick.</summary>
public sealed class GameInfoEvent() : NetworkEvent<GameInfoEvent>(EventCode.Battle.GameInfo)
{
    private static readonly ConcurrentQueue<GameInfoEvent> Idle = new();

    public readonly ArrayParam<AmmoInfoParam> Ammo = new(short.MaxValue);
    public readonly ArrayParam<CharacterInfoParam> Characters = new(byte.MaxValue);
    public readonly ArrayParam<DamageInfoParam> Damages = new(byte.MaxValue);
    public readonly ArrayParam<CollectableInfoParam> Collectables = new(byte.MaxValue);
    public readonly ArrayParam<DynamicObstacleInfoParam> DynamicObstacles = new(byte.MaxValue);
    public readonly ArrayParam<EntityParam> Entities = new(byte.MaxValue);

    /// <summary>Server time in milliseconds.</summary>
    public readonly LongParam Timestamp = new();

    private bool _isRecycled;

    /// <summary>Returns an empty event. Its last release pools it and its updates, even on a server (see <see cref="InfoPool"/>).</summary>
    public static GameInfoEvent Rent() =>
        NetworkPool.IsEnabled ? NetworkPool.GetOperation<GameInfoEvent>()
        : Idle.TryDequeue(out var idle) ? idle
        : new GameInfoEvent { _isRecycled = true };

    protected override void OnReleased()
    {
        if (!_isRecycled)
        {
            base.OnReleased();
            return;
        }

        foreach (var list in (ReadOnlySpan<BaseParam>)[Ammo, Characters, Damages, Collectables, DynamicObstacles, Entities])
            list.Cleanup(); // releases the infos

        Idle.Enqueue(this);
    }
}
