using Grimtread.Model.Social;
using Grimtread.Model.Vehicles;
using Vek.Core.Configuration;
using Vek.Core.Texts;

namespace Grimtread.Model;

/// <summary>The player in front of this process. The client fills it in at its start; a server has none.</summary>
public static class LocalPlayer
{
    /// <summary>0 until the player has signed in.</summary>
    public static Func<int> UserId { get; set; } = static () => 0;

    /// <summary>In the current battle, or else 0.</summary>
    public static Func<byte> TeamIndex { get; set; } = static () => 0;

    /// <summary>The player's slot for a vehicle, or none.</summary>
    public static Func<VehicleConfig.Identifier, VehicleSlot?> FindVehicleSlot { get; set; } = static _ => null;

    /// <summary>What the player has heard of another user, or none.</summary>
    public static Func<int, UserStatus?> FindUserStatus { get; set; } = static _ => null;

    /// <summary>What a member of the player's party has told of itself, or none.</summary>
    public static Func<int, PartyMemberInfo?> FindPartyMember { get; set; } = static _ => null;

    /// <summary>Whose configurations the player sees.</summary>
    public static Func<UserCategory> Category { get; set; } = static () => UserCategory.A;

    /// <summary>What the player, or else the machine, speaks.</summary>
    public static Func<LanguageType> Language { get; set; } = static () => LanguageType.English;

    /// <summary>Tells analytics that something has happened to the player, by the event's name.</summary>
    public static Action<string> Report { get; set; } = static _ => { };

    public static bool HasOpened(VehicleConfig.Identifier vehicle) => FindVehicleSlot(vehicle) is { Level: > 0 };
}
