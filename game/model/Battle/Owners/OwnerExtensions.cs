using System.Runtime.CompilerServices;
using Vek.Core.Logging;
using Vek.Simulation.Owners;

namespace Grimtread.Model.Battle.Owners;

/// <summary>Who is behind an owner of the battle world. The room says so before anything happens there, and tells the clients.</summary>
public static class OwnerExtensions
{
    public static void SetUniqueIdentifier(this Owner owner, int uniqueIdentifier) =>
        owner.SetUserData(OwnerUserData.UserId, uniqueIdentifier);

    /// <summary>Negative for a bot.</summary>
    public static int GetUserId(this Owner owner)
    {
        if (!owner.HasUserData(OwnerUserData.UserId))
            Log.Error("UniqueIdentifier is not set");

        return owner.GetUserData<int>(OwnerUserData.UserId);
    }

    public static void SetOpponent(this Owner owner, BattleOpponent opponent) => owner.SetUserData(OwnerUserData.Opponent, opponent);

    /// <summary>None, with an error line, before the room has set it.</summary>
    public static BattleOpponent? GetOpponent(this Owner owner)
    {
        if (!owner.HasUserData(OwnerUserData.Opponent))
            Log.Error($"Opponent is not set; ownerId = {owner.OwnerId}; ownerHash = {RuntimeHelpers.GetHashCode(owner)}");

        return owner.GetUserData<BattleOpponent>(OwnerUserData.Opponent);
    }
}
