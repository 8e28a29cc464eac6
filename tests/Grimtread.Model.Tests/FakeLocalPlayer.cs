/*
 * Supplies the player that model code reaches through the static LocalPlayer. A test sets the
 * properties and fills the dictionaries, runs the code and then reads Reports. As the installation
 * is global, a fake that is not disposed stays in force for later tests.
 */
using Grimtread.Model.Social;
using Grimtread.Model.Vehicles;
using Vek.Core.Configuration;
using Vek.Core.Texts;

namespace Grimtread.Model.Tests;

/// <summary>The local player of a test. Installed from construction until disposal.</summary>
public sealed class FakeLocalPlayer : ILocalPlayer, IDisposable
{
    public FakeLocalPlayer() => LocalPlayer.Install(this);

    public int UserId { get; set; }

    public byte TeamIndex { get; set; }

    public UserCategory Category { get; set; } = UserCategory.A;

    public LanguageType Language { get; set; } = LanguageType.English;

    public Dictionary<VehicleConfig.Identifier, VehicleSlot> VehicleSlots { get; } = [];

    public Dictionary<int, UserStatus> UserStatuses { get; } = [];

    public Dictionary<int, PartyMemberInfo> PartyMembers { get; } = [];

    public List<string> Reports { get; } = [];

    /// <summary>
    /// An id that the test did not add gives the default value instead of an exception.
    /// </summary>
    public VehicleSlot? FindVehicleSlot(VehicleConfig.Identifier vehicle) => VehicleSlots.GetValueOrDefault(vehicle);

    public UserStatus? FindUserStatus(int userId) => UserStatuses.GetValueOrDefault(userId);

    public PartyMemberInfo? FindPartyMember(int userId) => PartyMembers.GetValueOrDefault(userId);

    /// <summary>
    /// Keeps order and repeats, so tests can count how often an event was sent.
    /// </summary>
    public void Report(string eventName) => Reports.Add(eventName);

    public void Dispose() => LocalPlayer.Reset();
}
