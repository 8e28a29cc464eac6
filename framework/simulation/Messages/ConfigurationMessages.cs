using Vek.Cloud.Messages;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>Everything that the battle is made of: the texts of its configuration storages.</summary>
public sealed class BattleConfigurationEvent() : NetworkEvent<BattleConfigurationEvent>(EventCode.Battle.BattleConfiguration)
{
    public readonly StringParam CharacterConfigStorage = new();
    public readonly StringParam AmmoConfigStorage = new();
    public readonly StringParam CollectableConfigStorage = new();
    public readonly StringParam EntityConfigStorage = new();
}

/// <summary>The client has taken a <see cref="BattleConfigurationEvent"/> in.</summary>
public sealed class ConfirmConfigRequest() : NetworkRequest<ConfirmConfigRequest>(RequestCode.Battle.ConfirmConfig);
