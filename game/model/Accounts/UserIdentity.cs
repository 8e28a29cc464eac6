using Vek.Core.Identifiers;
using Vek.Core.Logging;

namespace Grimtread.Model.Accounts;

/// <summary>A player's identity: the account, the device that created it, and the linked sign-in services.</summary>
public sealed class UserIdentity
{
    /// <summary>Creates an identity with only a user id, for referring to another player.</summary>
    public UserIdentity(int userId) => UserId = userId;

    public UserIdentity(PlatformType platformType, string? deviceId, string? googleId, string? appleId, string? facebookId)
    {
        PlatformType = platformType;
        DeviceId = deviceId;
        GoogleId = googleId;
        AppleId = appleId;
        FacebookId = facebookId;
    }

    public PlatformType PlatformType { get; }

    /// <summary>The device id. It is a login secret, as are the ids of the sign-in services.</summary>
    public string? DeviceId { get; }

    /// <summary>The account id; 0 until it is known.</summary>
    public int UserId { get; set; }

    public string? UserName { get; set; }

    public string? GoogleId { get; set; }

    public string? AppleId { get; set; }

    public string? FacebookId { get; set; }

    public bool IsBindingsExist =>
        !string.IsNullOrEmpty(GoogleId) || !string.IsNullOrEmpty(AppleId) || !string.IsNullOrEmpty(FacebookId);

    /// <summary>Links the given services that aren't linked yet. An existing link never changes.</summary>
    public void UpdateBindings(string? googleId, string? appleId, string? facebookId)
    {
        GoogleId = Bind(GoogleId, googleId);
        AppleId = Bind(AppleId, appleId);
        FacebookId = Bind(FacebookId, facebookId);
    }

    public void UpdateAuthorization(int userId, string? googleId, string? appleId, string? facebookId)
    {
        UserId = userId;
        UpdateBindings(googleId, appleId, facebookId);
    }

    public void SetUserName(string? name) => UserName = name;

    public UserIdentity Clone() => (UserIdentity)MemberwiseClone();

    /// <summary>Formats the identity for logs, with only the first characters of the secret ids.</summary>
    public override string ToString() =>
        $"id = {UserId}; device = {Hint(DeviceId)}; name = {LogText.Escape(UserName)}; "
        + $"google = {Hint(GoogleId)}; apple = {Hint(AppleId)}; fb = {Hint(FacebookId)}";

    private static string? Bind(string? own, string? given) => string.IsNullOrEmpty(own) && !string.IsNullOrEmpty(given) ? given : own;

    private static string Hint(string? secret) =>
        string.IsNullOrEmpty(secret) ? string.Empty : LogText.Escape(secret[..Math.Min(4, secret.Length / 2)]) + "...";
}
