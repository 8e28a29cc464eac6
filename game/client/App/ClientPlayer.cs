/*
 * Answers the shared code's questions about the local player by forwarding each one to a client
 * manager. It stores nothing, so each read gives the manager's present value. ClientBootstrap
 * installs it before GameInitializationTask creates the managers, which works because the
 * instances are looked up only when a member is used.
 */
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Social.Parties;
using Grimtread.Client.Social.Presence;
using Grimtread.Model;
using Grimtread.Model.Social;
using Grimtread.Model.Vehicles;
using Vek.Cloud.Client.Players;
using Vek.Core.Configuration;
using Vek.Core.Texts;

namespace Grimtread.Client.App;

/// <summary>Gives the shared game code access to the client's managers.</summary>
internal sealed class ClientPlayer : ILocalPlayer
{
    public int UserId => Hero.Instance.UserId;

    public byte TeamIndex => Hero.Instance.Player.GetTeamIndex();

    public UserCategory Category => ABTestConfiguration.UserCategory;

    public LanguageType Language => Session.Profile.Language.GetLanguage();

    /// <summary>
    /// Like the two lookups below, this may return null, which the caller has to handle.
    /// </summary>
    public VehicleSlot? FindVehicleSlot(VehicleConfig.Identifier vehicle) => LocalProfile.Instance.Slots.GetVehicleSlot(vehicle);

    public UserStatus? FindUserStatus(int userId) => UserStatusManager.Instance.GetUserStatus(userId);

    public PartyMemberInfo? FindPartyMember(int userId) => PartyManager.Instance.GetMemberInfo(userId);

    public void Report(string eventName) => new LobbyEvent(eventName).Launch();
}
