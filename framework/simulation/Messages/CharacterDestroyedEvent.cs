using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>A character has left the world.</summary>
public sealed class CharacterDestroyedEvent() : NetworkEvent<CharacterDestroyedEvent>(65)
{
    public readonly IntParam CharacterId = new();
}
