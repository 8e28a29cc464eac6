using Vek.Cloud.Messages;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Cloud.Tests.Lobby;
using Vek.Core.Registry;
using Vek.Network.Server;
using Vek.Testing;

namespace Vek.Cloud.Tests.Players;

public sealed class PlayerTests : IContextInitializer, IDisposable
{
    private readonly LobbyServer _lobby;

    public PlayerTests()
    {
        ServerConfig.Limb.UseLimb = true;
        ServerConfig.Limb.ContextAmount = 2;
        _lobby = new LobbyServer(this);
    }

    void IContextInitializer.InitializeContextStorage(ContextStorage storage)
    {
    }

    void IContextInitializer.InitializeContext(BaseContext context)
    {
        if (context is INexusContext)
            context.AddCustomComponent(new Greeter());
    }

    public void Dispose() => _lobby.Dispose();

    [Fact]
    public void A_player_logs_in_once_and_keeps_their_identity()
    {
        using var client = _lobby.LogIn("ann", 1);
        Assert.Equal((1, 0), (_lobby.Nexus.PeersAmount, _lobby.Storage.GetContextList<LimbContext>().Sum(limb => limb.PeersAmount)));

        client.WaitUntil(() => _lobby.Nexus.GetComponent<Greeter>()!.Greeted is ["ann"]);
        var actor = Assert.Single(_lobby.Nexus.GetPeers()).GetActor()!;
        client.Ask<AuthResponse>(LobbyServer.Login("bob", 2));
        Assert.Equal(actor.PlayerId, client.WaitFor<AuthEvent>().PlayerId.Value);
        Assert.Equal(("ann", 1), (actor.UserName, actor.UserId));
        Assert.Same(actor, Assert.Single(_lobby.Nexus.GetPeers()).GetActor());
    }

    [Fact]
    public void Player_names_have_a_maximum_length()
    {
        var letters = string.Concat(Enumerable.Repeat("\U0001F600", 50_000));
        var actor = new Actor(1, "a" + letters, 1);
        Assert.Equal("a" + letters[..62], actor.UserName);
        actor.ChangeName(letters);
        Assert.Equal(letters[..64], actor.UserName);
    }

    [Fact]
    public void Only_the_newest_session_of_an_account_is_registered_and_each_is_saved_once()
    {
        var storage = StaticSingleton<ActorStorage>.Instance;
        var saves = 0;
        var first = new Actor(50, "first", 1) { CustomData = new Profile(() => saves++) };
        var second = new Actor(50, "second", 2);
        storage.RegisterActor(first);
        storage.RegisterActor(second);
        first.Dispose();
        first.Dispose();
        Assert.Equal((1, second), (saves, storage.GetActor(50)));

        // The profile finishes loading after the player has disconnected.
        second.Dispose();
        second.CustomData = new Profile(() => saves++);
        storage.RegisterActor(second);
        Assert.Equal((2, null), (saves, storage.GetActor(50)));
    }

    [Fact]
    public void The_inventory_syncs_with_the_server()
    {
        using var log = new LogCapture();
        using var client = _lobby.LogIn("ann", 1);
        var inventory = Assert.Single(_lobby.Nexus.GetPeers()).GetActor()!.Inventory;
        SimpleInventoryItem<int> gold = null!;
        SimpleInventoryItem<string[]> cars = null!;
        OnServer(() =>
        {
            gold = new SimpleInventoryItem<int>(inventory, 1, Inventory.PropertyType.AlwaysHasChangesAfterSet) { Value = 100 };
            cars = new SimpleInventoryItem<string[]>(inventory, 2) { Value = ["jeep"] };
            _ = new SimpleInventoryItem<decimal>(inventory, 3); // decimal has no registered serializer
            _ = new SimpleInventoryItem<bool>(inventory, 4);
        });
        Assert.Equal("1=100 2=jeep 4=False", Next());
        Assert.Contains(log.Errors, line => line.Contains("lastItemId =3"));

        // The client may change items that are not server-only, and receives the result.
        var change = new InventorySyncRequest();
        change.Items.Add(new() { Value = 1 }, new(false) { Value = 1_000_000 });
        change.Items.Add(new() { Value = 4 }, new(false) { Value = true });
        client.Ask<InventorySyncResponse>(change);
        Assert.Equal("4=True", Next());
        Assert.Equal(100, gold.Value);

        OnServer(() => gold.Value = 100);
        Assert.Equal("1=100", Next());

        // Changes are held back while the client has suspended inventory sync.
        var pause = new InventorySetupRequest { TemporaryIdentifier = 99 };
        pause.IsInventorySuspended.Value = true;
        client.Send(pause);
        client.WaitUntil(() => inventory.IsSuspended);
        OnServer(() =>
        {
            cars.Value[0] = "tank";
            cars.MakeChanged();
            gold.Value = 7;
            inventory.SyncData(true);
            inventory.InstantSyncData(true);
        });
        OnServer(() => inventory.IsSuspended = false);
        Assert.Equal("1=7 2=tank 4=True", Next());

        string Next() => string.Join(' ', client.WaitFor<InventorySyncEvent>().Items.Params.Select(item =>
            $"{item.Key.Value}={(item.Value.Value is string[] texts ? string.Join(',', texts) : item.Value.Value)}"));
    }

    private void OnServer(Action action)
    {
        using var isDone = new ManualResetEventSlim();
        _lobby.Nexus.Schedule(() =>
        {
            action();
            isDone.Set();
        });
        isDone.Wait();
    }

    private sealed class Profile(Action save) : IDisposable
    {
        public void Dispose() => save();
    }

    private sealed class Greeter : IContextComponent
    {
        public List<string> Greeted { get; } = [];

        public void Init(BaseContext context)
        {
        }

        [AuthHandler]
        public void OnAuth(IClientPeer peer) => Greeted.Add(peer.GetActor()!.UserName);
    }
}
