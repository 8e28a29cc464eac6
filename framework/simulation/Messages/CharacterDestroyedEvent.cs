using Vek.Cloud.Messages;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>A character has left the world.</summary>
public sealed class CharacterDestroyedEvent() : NetworkEvent<CharacterDestroyedEvent>(EventCode.Battle.CharacterDestroyed)
{
    public readonly IntParam CharacterId = new();
}
