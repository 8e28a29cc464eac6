/*
 * Holds the tests that any database engine must pass; a derived class supplies a function that
 * opens its database. The constructor opens a store and creates one user, whom most tests act on.
 * The function is kept because a second call opens the same database again, as a succeeding
 * backend would. Tests that need to move time replace the static clock, and Dispose puts it back.
 */
using Grimtread.Model.Social;
using Grimtread.Server.Backend.Database;
using Grimtread.Server.Contracts;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Time;
using Vek.Testing;

namespace Grimtread.Server.Tests.Backend;

/// <summary>The store's rules, which hold on every database. Each test starts with an empty one.</summary>
public abstract class StoreTests : IDisposable
{
    private readonly Func<IDatabaseEngine> _engine;

    protected StoreTests(Func<IDatabaseEngine> engine)
    {
        _engine = engine;
        Store = new BackendStore(engine());
        User = Store.FindOrCreateUser(new Credentials("ann's device"));
    }

    protected BackendStore Store { get; private set; }

    protected int User { get; }

    public virtual void Dispose()
    {
        Store.Dispose();
        Clock.Reset();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// PostgreSQL cannot hold a NUL in a text value, so a lookup with one has to end as "not found"
    /// instead of reaching the user as a database error.
    /// </summary>
    [Fact]
    public void A_clients_text_with_a_NUL_finds_nothing_and_causes_no_database_error()
    {
        Assert.Equal(0, Store.FindUser(new Credentials("", "a\0b")));
        Assert.Null(Store.FindDocument("a\0b"));
        Assert.Null(Store.FindPassport("a\0b"));
    }

    [Fact]
    public void A_save_never_overwrites_a_newer_one()
    {
        Assert.True(Save("a1", "a", 0, 1));
        Assert.True(Save("a3", "a", 0, 3));
        // A late save from the same writer is reported as successful, since revision 3 already
        // contains it, but the document stays a3.
        Assert.True(Save("a2", "a", 0, 2)); // overtaken
        // Another writer must have loaded the latest revision: b is based on 1 while 3 is stored,
        // and is refused. Below, c is based on 3 and takes over.
        Assert.False(Save("b", "b", 1, 2)); // loaded before a3
        Assert.Equal("a3", Store.FindProfile(User)!.Document);

        Assert.True(Save("c", "c", 3, 4));
        // Once c has taken over, a higher revision does not help the former writer.
        Assert.False(Save("a9", "a", 0, 9));
        Assert.False(Store.SaveProfile(User + 1, "", "", new SaveStamp { Writer = "d", Revision = 1 }, ""));
        Assert.Equal("c", Store.FindProfile(User)!.Document);
    }

    /// <summary>
    /// A new writer counts as a login, and the version it found is kept. Revision / 2 gives two
    /// saves to a login: login 15 saves revision 30 and found 29, login 6 saves 12 and 13 and found
    /// 11. The expected list therefore runs from 29 down to 11 in steps of 2.
    /// </summary>
    [Fact]
    public void The_versions_that_the_last_ten_logins_found_are_kept()
    {
        for (var revision = 1; revision <= 30; revision++)
            Save($"{revision}", $"login {revision / 2}", revision - 1, revision);
        Assert.Equal(Enumerable.Range(5, 10).Reverse().Select(login => $"{2 * login + 1}"), Store.GetProfileVersions(User));
    }

    [Fact]
    public void A_result_waits_until_a_save_names_it_and_never_returns()
    {
        // The second "z" is ignored, and the results come back in the order in which they were
        // first added.
        foreach (var key in new[] { "z", "y", "z", "x" })
            Store.AddResult(User, key, "result " + key);
        Assert.False(Save("refused", "b", 5, 6, "z"));
        Assert.Equal(["result z", "result y", "result x"], Store.GetUnappliedResults(User, 10));

        Save("doc", "a", 0, 1, "z", "x");
        Store.DeleteExpired();
        // An applied key stays known even after the clean-up, so a result that is delivered again
        // is not handed out twice.
        Store.AddResult(User, "z", "result z");
        Assert.Equal(["result y"], Store.GetUnappliedResults(User, 10));
    }

    [Fact]
    public void Credentials_lead_to_one_profile_each()
    {
        // The quote and the SQL text in the Apple id would break a statement that was put together
        // from strings.
        var other = Store.FindOrCreateUser(new Credentials("bob's device", GoogleId: "g2", AppleId: "'; DROP TABLE profiles; --"));
        Assert.Equal((1, 2, 0), (User, other, Store.FindOrCreateUser(new Credentials())));
        // A known Google id decides which user it is, and the new device is attached to that user.
        Assert.Equal(other, Store.FindOrCreateUser(new Credentials("bob's tablet", GoogleId: "g2")));
        // The Google id belongs to the other user, so the whole call is refused. The comparison
        // after the merge shows that the Facebook id was not added either.
        Assert.False(Store.AddCredentials(User, new Credentials(GoogleId: "g2", FacebookId: "f")));
        Assert.True(Store.AddCredentials(User, new Credentials(GoogleId: "g1")));

        // The user keeps its own g1 over the other's g2, and takes over what it lacked: the Apple
        // id and the devices.
        Assert.True(Store.MergeCredentials(User, other));
        Assert.Equal(new Credentials(GoogleId: "g1", AppleId: "'; DROP TABLE profiles; --"), Store.GetSocialIds(User));
        Assert.Equal(User, Store.FindUser(new Credentials("bob's tablet")));
        Assert.Equal((true, false), (Store.DetachDevice("bob's tablet"), Store.DetachDevice("bob's tablet")));
        Assert.Equal(0, Store.FindUser(new Credentials("bob's tablet")));
    }

    /// <summary>
    /// With a limit of 1, bob's list is full once he and the user are friends. He can then invite
    /// nobody, and cat's invitation to him can be sent but not accepted from either side. Ending
    /// the friendship leaves that invitation pending.
    /// </summary>
    [Fact]
    public void A_friendship_needs_an_invitation_and_room_on_both_sides()
    {
        var (bob, cat) = (Store.FindOrCreateUser(new Credentials("bob")), Store.FindOrCreateUser(new Credentials("cat")));
        Assert.False(Store.AcceptFriend(User, bob, 1) || Store.InviteFriend(User, User, 1) || Store.InviteFriend(User, 99, 1));
        Assert.True(Store.InviteFriend(User, bob, 1) && Store.AcceptFriend(bob, User, 1) && Store.InviteFriend(bob, User, 1));
        Assert.False(Store.InviteFriend(bob, cat, 1));
        Assert.True(Store.InviteFriend(cat, bob, 1));
        Assert.False(Store.AcceptFriend(bob, cat, 1) || Store.AcceptFriend(cat, bob, 1));

        var friend = Assert.Single(Store.GetFriends(bob, 1));
        Assert.Equal((User, "Player1", FriendRelationship.Friends), (friend.InitiatorUserId, friend.FriendName, friend.Relationship));
        Assert.True(Store.DeleteFriend(bob, User));
        Assert.Empty(Store.GetFriends(User, 1));
        Assert.Equal(FriendRelationship.Pending, Store.FindFriend(bob, cat)!.Relationship);
    }

    [Fact]
    public void Strangers_cannot_fill_a_friend_list()
    {
        const int limit = 6;
        var strangers = Enumerable.Range(0, 10).Select(i => Store.FindOrCreateUser(new Credentials($"stranger {i}"))).ToList();
        Assert.All(strangers, stranger => Assert.True(Store.InviteFriend(stranger, User, limit)));
        // Friendships that strangers bring about may fill half of the list, here 3 of 6, so the
        // user can still add friends of their own choice.
        Assert.Equal(limit / 2, strangers.Count(stranger => Store.AcceptFriend(stranger, User, limit))); // as with an invitation link

        var bob = Store.FindOrCreateUser(new Credentials("bob"));
        Assert.True(Store.InviteFriend(User, bob, limit) && Store.AcceptFriend(bob, User, limit));
        // Four friends and seven open invitations compete for six places, and bob must be among
        // those returned.
        var list = Store.GetFriends(User, limit);
        Assert.Equal((limit, true), (list.Count, list.Exists(friend => friend.FriendUserId == bob)));
    }

    [Fact]
    public void A_passport_needs_a_document_and_keeps_it_alive()
    {
        var time = new FakeTimeProvider();
        Clock.Replace(time);
        Store.AddDocument("token", "configuration");
        Assert.Equal((true, false), (SetPassport("token", "passport"), SetPassport("other", "passport")));

        time.Advance(TimeSpan.FromMilliseconds(BackendStore.DocumentLifetime - 1));
        Assert.Equal(("configuration", "passport"), (Store.FindDocument("token"), Store.FindPassport("token")));
        // Clearing the passport also renews the document's lifetime, which is why it is still
        // found almost two lifetimes after it was added.
        Assert.True(SetPassport("token", null));
        time.Advance(TimeSpan.FromMilliseconds(BackendStore.DocumentLifetime - 1));
        Assert.Equal(("configuration", null), (Store.FindDocument("token"), Store.FindPassport("token")));
        time.Advance(TimeSpan.FromMilliseconds(1));
        Assert.Null(Store.FindDocument("token"));

        bool SetPassport(string token, string? passport) => Store.SetPassport(token, passport, BackendStore.DocumentLifetime);
    }

    [Fact]
    public void One_backend_holds_the_database_and_its_successor_finds_everything()
    {
        var session = new StoredSession { SessionId = -5, PassportToken = "token" };
        Store.SaveSession(User, session);
        Store.ClaimGift(User, "gift");
        Assert.Equal(1, Store.ReserveNumbers("parties", 10));
        // The first store still holds the database, so a second one on the same database must
        // fail.
        Assert.Contains("Another backend", Assert.Throws<DatabaseException>(() => new BackendStore(_engine())).Message);

        Store.Dispose();
        Assert.True(SpinWait.SpinUntil(TryReopen, SlowMachine.Timeout));
        // The first reservation took 1 to 10, so the next one starts at 11, also after a restart.
        Assert.Equal((session, 11L), (Store.FindSession(User), Store.ReserveNumbers("parties", 10)));
        Assert.Equal(["gift"], Store.GetClaimedGifts(User));
    }

    /// <summary>
    /// Saves for the test's user. The base revision is the one the writer loaded, and the named
    /// results count as applied if the save is accepted.
    /// </summary>
    protected bool Save(string document, string writer, long baseRevision, long revision, params string[] results) => Store.SaveProfile(
        User, "ann", document, new SaveStamp { Writer = writer, Base = baseRevision, Revision = revision, AppliedResults = results }, "");

    /// <summary>A database server releases the lock a moment after the connection has closed.</summary>
    private bool TryReopen() => Record.Exception(() => Store = new BackendStore(_engine())) == null;
}
