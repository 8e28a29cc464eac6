using System.Runtime.CompilerServices;
using Vek.Core.Logging;
using Vek.Simulation.Owners;

namespace Grimtread.Model.Battle.Owners;

/// <summary>
/// Stores the participant behind an owner of the battle world. The room sets it before the battle starts, and it is replicated to the
/// clients.
/// </summary>
public static class OwnerExtensions
{
    public static void SetUniqueIdentifier(this Owner owner, int uniqueIdentifier) =>
        owner.SetUserData(OwnerUserData.UniqueIdentifierKey, uniqueIdentifier);

    /// <summary>Returns the owner's user id, which is negative for a bot.</summary>
    public static int GetUserId(this Owner owner)
    {
        if (!owner.HasUserData(OwnerUserData.UniqueIdentifierKey))
            Log.Error("UniqueIdentifier is not set");

        return owner.GetUserData<int>(OwnerUserData.UniqueIdentifierKey);
    }

    public static void SetOpponent(this Owner owner, BattleOpponent opponent) => owner.SetUserData(OwnerUserData.OpponentKey, opponent);

    /// <summary>Returns the owner's participant record. Logs an error and returns null if the room hasn't set it yet.</summary>
    public static BattleOpponent? GetOpponent(this Owner owner)
    {
        if (!owner.HasUserData(OwnerUserData.OpponentKey))
            Log.Error($"Opponent is not set; ownerId = {owner.OwnerId}; ownerHash = {RuntimeHelpers.GetHashCode(owner)}");

        return owner.GetUserData<BattleOpponent>(OwnerUserData.OpponentKey);
    }
}
