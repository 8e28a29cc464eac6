namespace Vek.Simulation.Owners;

/// <summary>The <see cref="Owner.UserData"/> keys that every game must set, because the framework's client code reads them.</summary>
public static class OwnerUserData
{
    /// <summary>The player's user id, an int.</summary>
    public const int UniqueIdentifierKey = 1;

    /// <summary>The game's record of the player.</summary>
    public const int OpponentKey = 2;
}
