using Vek.Cloud.Messages;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>Sent when a character is removed from the world.</summary>
public sealed class CharacterDestroyedEvent() : NetworkEvent<CharacterDestroyedEvent>(EventCode.Battle.CharacterDestroyed)
{
    public readonly IntParam CharacterId = new();
}
