using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>The inventory items that the client has changed, by item ID.</summary>
public sealed class InventorySyncRequest() : NetworkRequest<InventorySyncRequest>(RequestCode.InventorySync)
{
    public readonly DictionaryParam<ShortParam, UniversalParam> Items = new(byte.MaxValue, isOptional: true);
}

public sealed class InventorySyncResponse() : NetworkResponse<InventorySyncResponse>(RequestCode.InventorySync);

/// <summary>Suspends or resumes <see cref="InventorySyncEvent"/>s. Has no response.</summary>
public sealed class InventorySetupRequest() : NetworkRequest<InventorySetupRequest>(RequestCode.InventorySetup)
{
    public readonly BoolParam IsInventorySuspended = new();
}

/// <summary>The inventory items that the server has changed, by item ID.</summary>
public sealed class InventorySyncEvent() : NetworkEvent<InventorySyncEvent>(EventCode.InventorySync)
{
    public readonly DictionaryParam<ShortParam, UniversalParam> Items = new(byte.MaxValue, isOptional: true);
}
