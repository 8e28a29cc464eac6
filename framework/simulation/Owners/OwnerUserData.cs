namespace Vek.Simulation.Owners;

/// <summary>What every game tells about its owners: the keys of <see cref="Owner.UserData"/> that clients read here.</summary>
public static class OwnerUserData
{
    /// <summary>An int: the player behind the owner.</summary>
    public const int UserId = 1;

    /// <summary>The game's record of the player.</summary>
    public const int Opponent = 2;
}
