using Vek.Core.Identifiers;

namespace Grimtread.Model.Accounts;

/// <summary>Who a player is: the account, the device that it was made on, and the sign-in services that are bound to it.</summary>
public sealed class UserIdentity
{
    /// <summary>Enough to tell about somebody else.</summary>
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

    /// <summary>Whoever knows it can log in as the player, like the ids below.</summary>
    public string? DeviceId { get; }

    /// <summary>0 until the account is known.</summary>
    public int UserId { get; set; }

    public string? UserName { get; set; }

    public string? GoogleId { get; set; }

    public string? AppleId { get; set; }

    public string? FacebookId { get; set; }

    public bool IsBindingsExist =>
        !string.IsNullOrEmpty(GoogleId) || !string.IsNullOrEmpty(AppleId) || !string.IsNullOrEmpty(FacebookId);

    /// <summary>Takes the ids of services that are not bound yet. A binding never changes.</summary>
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

    /// <summary>For logs: of the ids that open the account only the beginnings.</summary>
    public override string ToString() =>
        $"id = {UserId}; device = {Hint(DeviceId)}; name = {UserName}; "
        + $"google = {Hint(GoogleId)}; apple = {Hint(AppleId)}; fb = {Hint(FacebookId)}";

    private static string? Bind(string? own, string? given) => string.IsNullOrEmpty(own) && !string.IsNullOrEmpty(given) ? given : own;

    private static string Hint(string? secret) =>
        string.IsNullOrEmpty(secret) ? string.Empty : secret[..Math.Min(4, secret.Length / 2)] + "...";
}
