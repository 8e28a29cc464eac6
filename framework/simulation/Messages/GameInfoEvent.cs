using Vek.Cloud.Messages;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>What changed in the world of a room with its last tick.</summary>
public sealed class GameInfoEvent() : NetworkEvent<GameInfoEvent>(EventCode.Battle.GameInfo)
{
    public readonly ArrayParam<AmmoInfoParam> Ammo = new(short.MaxValue);
    public readonly ArrayParam<CharacterInfoParam> Characters = new(byte.MaxValue);
    public readonly ArrayParam<DamageInfoParam> Damages = new(byte.MaxValue);
    public readonly ArrayParam<CollectableInfoParam> Collectables = new(byte.MaxValue);
    public readonly ArrayParam<DynamicObstacleInfoParam> DynamicObstacles = new(byte.MaxValue);
    public readonly ArrayParam<EntityParam> Entities = new(byte.MaxValue);

    /// <summary>Server time in milliseconds.</summary>
    public readonly LongParam Timestamp = new();
}
