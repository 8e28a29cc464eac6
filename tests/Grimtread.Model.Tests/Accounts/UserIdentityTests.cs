/*
 * Tests that UserIdentity keeps account ids once they are set, clones independently and shortens
 * ids in its text form.
 */
using Grimtread.Model.Accounts;
using Vek.Core.Identifiers;

namespace Grimtread.Model.Tests.Accounts;

public sealed class UserIdentityTests
{
    [Fact]
    public void Accounts_are_bound_once_and_copies_are_independent()
    {
        var identity = new UserIdentity(PlatformType.Standalone, "d3v1c3-0f-4d4", "google-1", "", null);
        identity.SetUserName("Ada");
        identity.UpdateAuthorization(7, "google-2", null, null);
        var copy = identity.Clone();

        // Only the empty Apple slot takes a value: google-1 is already bound and stays, and an
        // empty Facebook id leaves null in place.
        copy.UpdateBindings("google-3", "apple-3", "");

        Assert.Equal((7, "Ada", "google-1", "apple-3", null), (copy.UserId, copy.UserName, copy.GoogleId, copy.AppleId, copy.FacebookId));
        Assert.Equal("", identity.AppleId);
        Assert.True(identity.IsBindingsExist);
        Assert.False(new UserIdentity(PlatformType.Standalone, "d", "", null, "").IsBindingsExist);
    }

    [Fact]
    public void The_logged_identity_contains_no_credentials()
    {
        var identity = new UserIdentity(PlatformType.Standalone, "d3v1c3-0f-4d4", "g1", null, "facebook-1");
        identity.UserId = 7;
        identity.UserName = "Ada";

        // Ids are cut to a prefix, even the two-character g1, and a missing one prints nothing.
        Assert.Equal("id = 7; device = d3v1...; name = Ada; google = g...; apple = ; fb = face...", identity.ToString());
    }
}
