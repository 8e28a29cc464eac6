/*
 * Rewrites two labels in each frame: the first with the logins stored on the device, the second
 * with those of the profile. Both use the same layout through Social, so a login that is missing
 * or different on one side is easy to spot.
 */
using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Session.Profile;
using Grimtread.Model;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Device;

namespace Grimtread.Client.Developer;

/// <summary>Shows the identities of the device and of the profile. They are logins, so only their first characters appear.</summary>
public sealed class SettingsDebugWidget : Component
{
    private const int ShownCharacters = 4;

    public required Text Label1 { get; init; }

    public required Text Label2 { get; init; }

    protected override void OnUpdate()
    {
        // Outside development the labels keep the text with which they were created.
        if (Application.Environment != Model.Environment.Development)
            return;

        var user = LocalProfile.Instance.User;
        Label1.Value = $"auth D = {Shorten(DeviceId.Value)}; "
            + Social(LocalStorage.GetFacebookId(), LocalStorage.GetGoogleId(), LocalStorage.GetAppleId());
        Label2.Value = $"profile user id = {user.LocalUserId}; "
            + Social(user.ProfileFacebookId, user.ProfileGoogleId, user.ProfileAppleId);
    }

    private static string Social(string? facebook, string? google, string? apple) =>
        $"F = {Shorten(facebook)}; G = {Shorten(google)}; A = {Shorten(apple)}";

    /// <summary>
    /// Shows at most four characters and at most half of the id: ten characters give four, six give
    /// three, and a single one gives only the dots. A missing id gives an empty text without dots,
    /// which tells it from a short one.
    /// </summary>
    private static string Shorten(string? id) => string.IsNullOrEmpty(id) ? "" : id[..Math.Min(id.Length / 2, ShownCharacters)] + "...";
}
