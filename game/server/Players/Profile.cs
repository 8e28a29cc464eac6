using Grimtread.Model;
using Grimtread.Model.Accounts;
using Grimtread.Model.Battle;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Grimtread.Server.Players.Inventories;
using Grimtread.Server.Players.Saves;
using Vek.Cloud.Players;
using Vek.Core.Configuration;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Network;

namespace Grimtread.Server.Players;

/// <summary>A logged-in player: the saved profile, its inventory and the actor that owns both. Use it on the peer's fiber only.</summary>
public sealed class Profile : IDisposable
{
    private readonly CancellationTokenSource _abandoned = new();
    private volatile bool _isSaveLost;
    private bool _isClosed;

    /// <summary>Attaches the profile to the actor, sends the inventory to the client and applies the login grants.</summary>
    public Profile(Actor actor, SaveItem saveItem, int testId, int categoryId, int categoryIndex)
    {
        Actor = actor;
        Save = saveItem;
        TestId = testId;
        CategoryId = categoryId;
        UserCategory = Enum.IsDefined((UserCategory)categoryIndex) ? (UserCategory)categoryIndex : UserCategory.A;
        UserId = Identity.UserId;
        GameInventory = new GameInventory(this);
        OrvaneData = new OrvaneData(UserId);

        actor.ChangeInformation(UserId, Identity.UserName);
        PostAuth();
        GameInventory.Validate();
        actor.Inventory.InstantSyncData(fullSync: true);
        actor.CustomData = this;
    }

    /// <summary>Raised once, on any thread, when the last save has been answered or the profile was abandoned.</summary>
    public event Action? OnClosed;

    public int UserId { get; }

    public int TestId { get; }

    public int CategoryId { get; }

    public UserCategory UserCategory { get; }

    public Actor Actor { get; }

    public SaveItem Save { get; }

    public UserIdentity Identity => Save.UserIdentity;

    public OrvaneData OrvaneData { get; }

    public GameInventory GameInventory { get; }

    /// <summary>Whether the player has asked for a battle, so that leaving the lobby does not mean going offline.</summary>
    public bool ProcessedToBattle { get; set; }

    /// <summary>
    /// Limits the searches for a battle, because every battle that is found takes space in the database. The game's client makes only one
    /// on each connection, and a server limits the connections of an address.
    /// </summary>
    public TokenBucket SearchLimit { get; } = new(burst: 2, millisecondsPerToken: 60_000);

    public void Reset() => Save.Reset();

    public void ConfigurateSession(int newSessionId)
    {
        var player = Save.Model.PlayerData;
        GameInventory.Player.IsNewSessionId = player.SessionId != newSessionId;
        player.SessionId = newSessionId;
    }

    /// <summary>Saves the profile, and calls back on a bus thread.</summary>
    public void Store(Action<SaveOutcome> callback)
    {
        if (!_isClosed)
            ProfileManager.SaveProfile(Identity, Save.WriteNextRevision(isFinal: false), OnStored, _abandoned.Token);

        void OnStored(SaveOutcome outcome)
        {
            _isSaveLost = outcome == SaveOutcome.Lost;
            callback(outcome);
        }
    }

    /// <summary>Saves the profile if it has changed since the last save, or if that was lost.</summary>
    public void StoreChanges()
    {
        if (_isSaveLost || Save.HasChanged)
            StoreOrDisconnect();
    }

    /// <summary>Saves the profile, and disconnects the player when another login has taken it over.</summary>
    public void StoreOrDisconnect(Action? onSaved = null) => Store(outcome =>
    {
        if (outcome == SaveOutcome.Saved)
            onSaved?.Invoke();
        else if (outcome == SaveOutcome.Refused)
            Actor.Peer?.Disconnect(DisconnectCode.DuplicateUser);
    });

    /// <summary>Undoes a login that could not be saved: nothing more is written, and the connection may log in again.</summary>
    public void Abandon()
    {
        if (_isClosed)
            return;
        _isClosed = true;
        _abandoned.Cancel();
        StaticSingleton<ActorStorage>.Instance.UnregisterActor(Actor);
        Actor.CustomData = null;
        Actor.Inventory.Clear();
        OnClosed?.Invoke();
    }

    /// <summary>Saves the profile for the last time. The actor calls this when the connection has ended.</summary>
    public void Dispose()
    {
        if (_isClosed)
            return;
        _isClosed = true;
        ProfileManager.SaveProfile(Identity, Save.WriteNextRevision(isFinal: true), _ => OnClosed?.Invoke(), CancellationToken.None);
    }

    private void PostAuth()
    {
        if (Application.Environment == Model.Environment.Development)
            ApplyDebugSwitches();

        var play = PlayConfigStorage.PlayConfig;
        var statistics = Save.Model.StatisticsData;
        if (!statistics.ReceivedInitialBox)
        {
            GameInventory.AddSoftCurrency(play.DefaultGold);
            GameInventory.Slots.Unlock(play.DefaultVehicle);
            GameInventory.Player.SelectedVehicle.Value = (int)play.DefaultVehicle;
            statistics.ReceivedInitialBox = true;
        }

        foreach (var vehicle in play.FreeVehicles)
            GameInventory.Slots.Unlock(vehicle);
    }

    private void ApplyDebugSwitches()
    {
        var debug = GameConfigStorage.ConfigModel.Debug;
        var statistics = Save.Model.StatisticsData;
        if (debug.VehicleMaxProgress && !statistics.TestVehicles)
        {
            statistics.TestVehicles = true;
            Log.Info("GameConfigStorage.ConfigModel.Debug.VehicleMaxProgress = true");
            GameInventory.Slots.Clear();
            GameInventory.Slots.AddVehicleMaxProgress(UserCategory);
        }

        if (debug.ResetProgress)
        {
            Log.Info("GameConfigStorage.ConfigModel.Debug.ResetProgress = true");
            GameInventory.ClearProfile();
        }
    }
}
