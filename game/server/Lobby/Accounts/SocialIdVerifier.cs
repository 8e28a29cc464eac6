using Grimtread.Model;
using Grimtread.Model.Accounts;
using Vek.Core.Identifiers;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Lobby.Accounts;

/// <summary>
/// Decides whether to trust social account ids. Clients send them without any proof, so knowing an id would be enough to take over its
/// profile: they are trusted in the development environment only.
/// </summary>
public static class SocialIdVerifier
{
    /// <summary>An identity with the claimed social ids where they are trusted, and without them elsewhere.</summary>
    public static UserIdentity CreateIdentity(
        PlatformType platform, string deviceId, StringParam googleId, StringParam appleId, StringParam facebookId) =>
        Application.Environment == Model.Environment.Development
            ? new UserIdentity(platform, deviceId, googleId.ValueOrDefault, appleId.ValueOrDefault, facebookId.ValueOrDefault)
            : new UserIdentity(platform, deviceId, string.Empty, string.Empty, string.Empty);
}
