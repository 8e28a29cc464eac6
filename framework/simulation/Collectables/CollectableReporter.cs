using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Collectables;

/// <summary>Builds reliable delta updates of a collectable for the clients.</summary>
public sealed class CollectableReporter(CollectableItem item)
{
    private Reported<int> _configId = new(short.MinValue); // an impossible value, so the first update is never empty
    private Reported<Vector2> _position;
    private Reported<string?> _userData;
    private Reported<int> _collectorCharacterId;
    private Reported<int> _collectorPlayerId;
    private DataTable _extendedUserData = [];

    public CollectableItem Item { get; } = item;

    /// <summary>
    /// Builds the update, which always includes the config ID and position. Returns null if <paramref name="onlyChanges"/> is set and
    /// nothing changed.
    /// </summary>
    public CollectableInfoParam? GenerateInfo(bool onlyChanges)
    {
        // No short-circuiting: every field must record its value, or the next update would send it again.
        var isChanged = _configId.HasChanged(Item.Config.ConfigId, onlyChanges)
            | _position.HasChanged(Item.Position, onlyChanges)
            | _userData.HasChanged(Item.UserData, onlyChanges);
        var isNewCharacter = _collectorCharacterId.HasChanged(Item.CollectorCharacterId, onlyChanges);
        var isNewPlayer = _collectorPlayerId.HasChanged(Item.CollectorOwnerId, onlyChanges);
        var isNewExtendedData = !onlyChanges || !DataTable.Equals(_extendedUserData, Item.ExtendedUserData);
        if (!(isChanged || isNewCharacter || isNewPlayer || isNewExtendedData))
            return null;

        var param = InfoPool.Rent<CollectableInfoParam>();
        param.NeedReliable = true;
        param.CollectableId.Value = Item.CollectableId;
        param.ConfigId.Value = Item.Config.ConfigId;
        param.Position.Value = Item.Position;
        param.UserData.Value = Item.UserData;
        if (isNewCharacter)
            param.CollectorCharacterId.Value = Item.CollectorCharacterId;
        if (isNewPlayer)
            param.CollectorPlayerId.Value = Item.CollectorOwnerId;
        if (isNewExtendedData)
        {
            _extendedUserData = Item.ExtendedUserData.Clone();
            param.ExtendedUserData.Value = Item.ExtendedUserData;
        }

        return param;
    }
}
