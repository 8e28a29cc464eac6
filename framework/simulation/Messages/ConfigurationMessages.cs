using Vek.Cloud.Messages;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>The battle's config storages, as JSON.</summary>
public sealed class BattleConfigurationEvent() : NetworkEvent<BattleConfigurationEvent>(EventCode.Battle.BattleConfiguration)
{
    public readonly StringParam CharacterConfigStorage = new();
    public readonly StringParam AmmoConfigStorage = new();
    public readonly StringParam CollectableConfigStorage = new();
    public readonly StringParam EntityConfigStorage = new();
}

/// <summary>Confirms that the client has loaded a <see cref="BattleConfigurationEvent"/>.</summary>
public sealed class ConfirmConfigRequest() : NetworkRequest<ConfirmConfigRequest>(RequestCode.Battle.ConfirmConfig);
