using Vek.Core.Geometry;
using Vek.Simulation.Collectables;

namespace Grimtread.Model.Battle.Collectables;

/// <summary>Extra data of a pick-up, from which clients animate its flight to its position.</summary>
public static class CollectableItemExtensions
{
    /// <summary>Sets the point that the item flies from. Every item that the room spawns has one.</summary>
    public static void SetStartPosition(this CollectableItem item, Vector2 position) =>
        item.ExtendedUserData.Set(UserDataKey.StartPosition, position);

    public static Vector2 GetStartPosition(this CollectableItem item) => item.ExtendedUserData.Get<Vector2>(UserDataKey.StartPosition);

    /// <summary>Marks the item as dropped by a vehicle or a chest.</summary>
    public static void SetIsVehicleDrop(this CollectableItem item) => item.ExtendedUserData.Set(UserDataKey.IsVehicleDrop, true);

    public static bool GetIsVehicleDrop(this CollectableItem item) => item.ExtendedUserData.Has(UserDataKey.IsVehicleDrop);

    public static class UserDataKey
    {
        public const byte StartPosition = 2;
        public const byte IsVehicleDrop = 3;
    }
}
