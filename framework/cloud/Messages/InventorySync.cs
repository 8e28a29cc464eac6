using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>The items that the player has changed, by their ids.</summary>
public sealed class InventorySyncRequest() : NetworkRequest<InventorySyncRequest>(RequestCode.InventorySync)
{
    public readonly DictionaryParam<ShortParam, UniversalParam> Items = new(byte.MaxValue, isOptional: true);
}

public sealed class InventorySyncResponse() : NetworkResponse<InventorySyncResponse>(RequestCode.InventorySync);

/// <summary>Halts or resumes the flow of <see cref="InventorySyncEvent"/>s. There is no response.</summary>
public sealed class InventorySetupRequest() : NetworkRequest<InventorySetupRequest>(RequestCode.InventorySetup)
{
    public readonly BoolParam IsInventorySuspended = new();
}

/// <summary>The items that the server has changed, by their ids.</summary>
public sealed class InventorySyncEvent() : NetworkEvent<InventorySyncEvent>(EventCode.InventorySync)
{
    public readonly DictionaryParam<ShortParam, UniversalParam> Items = new(byte.MaxValue, isOptional: true);
}
