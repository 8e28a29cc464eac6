using Vek.Core.Geometry;
using Vek.Simulation.Collectables;

namespace Grimtread.Model.Battle.Collectables;

/// <summary>From where an item flies to its place in the eyes of the clients.</summary>
public static class CollectableItemExtensions
{
    /// <summary>Every item that the room puts into the world has one.</summary>
    public static void SetStartPosition(this CollectableItem item, Vector2 position) =>
        item.ExtendedUserData.Set(UserDataKey.StartPosition, position);

    public static Vector2 GetStartPosition(this CollectableItem item) => item.ExtendedUserData.Get<Vector2>(UserDataKey.StartPosition);

    /// <summary>A vehicle or a chest has dropped the item.</summary>
    public static void SetIsVehicleDrop(this CollectableItem item) => item.ExtendedUserData.Set(UserDataKey.IsVehicleDrop, true);

    public static bool GetIsVehicleDrop(this CollectableItem item) => item.ExtendedUserData.Has(UserDataKey.IsVehicleDrop);

    public static class UserDataKey
    {
        public const byte StartPosition = 2;
        public const byte IsVehicleDrop = 3;
    }
}
