using Grimtread.Model.Social;
using Grimtread.Model.Vehicles;
using Vek.Core.Configuration;
using Vek.Core.Texts;

namespace Grimtread.Model;

/// <summary>The client's state that shared game code needs to read. Implemented by the client; servers have no local player.</summary>
public interface ILocalPlayer
{
    /// <summary>The player's user id, or 0 before the login.</summary>
    int UserId { get; }

    /// <summary>The player's team in the current battle, or 0 outside a battle.</summary>
    byte TeamIndex { get; }

    /// <summary>The A/B category whose configuration the player uses.</summary>
    UserCategory Category { get; }

    /// <summary>The language that the player chose, or else the system's.</summary>
    LanguageType Language { get; }

    VehicleSlot? FindVehicleSlot(VehicleConfig.Identifier vehicle);

    /// <summary>Returns the last status received for another user, or null.</summary>
    UserStatus? FindUserStatus(int userId);

    /// <summary>Returns the state that a member of the player's party has sent, or null.</summary>
    PartyMemberInfo? FindPartyMember(int userId);

    /// <summary>Sends an analytics event without parameters.</summary>
    void Report(string eventName);
}
