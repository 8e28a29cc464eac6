namespace Vek.Simulation.Owners;

/// <summary>The <see cref="Owner.UserData"/> keys that every game must set, because the framework's client code reads them.</summary>
public static class OwnerUserData
{
    /// <summary>Key of the player's user ID, an int.</summary>
    public const int UniqueIdentifierKey = 1;

    /// <summary>Key of the game's record of the player.</summary>
    public const int OpponentKey = 2;
}
