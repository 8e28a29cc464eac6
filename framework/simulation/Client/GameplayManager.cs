using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Network.Client;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Messages;
using Vek.Simulation.World;

namespace Vek.Simulation.Client;

/// <summary>Distributes the server's battle updates to the other managers in the required order, and creates the views of shots.</summary>
public sealed class GameplayManager : BaseManager<GameplayManager>
{
    // Destroyed characters whose final state hasn't arrived yet. An older event may still arrive before it.
    private readonly List<int> _destroyedCharacterIds = [];

    public GameplayManager()
    {
        _ = new EventObserver<AmmoCreatedEvent>(OnAmmoCreatedEvent);
        _ = new NetworkEventObserver<Messages.CharacterDestroyedEvent>(OnCharacterDestroyEvent);
        _ = new NetworkEventObserver<GameInfoEvent>(OnGameInfoEvent);
    }

    /// <summary>The client-side collision world.</summary>
    public FixtureSystem FixtureSystem { get; } = new();

    public void RegisterFixture(Fixture fixture) => FixtureSystem.AddFixture(fixture);

    public void UnregisterFixture(Fixture fixture) => FixtureSystem.RemoveFixture(fixture);

    /// <summary>Clears all battle state. Call whenever the client leaves the room or its connection closes or fails.</summary>
    public void Clear()
    {
        _destroyedCharacterIds.Clear();
        FixtureSystem.Clear();
        CharacterManager.Instance.Clear();
        AmmoManager.Instance.Clear();
        CollectableManager.Instance.Clear();
        BotManager.Instance.Clear();
        OwnerManager.Instance.Clear();
        DynamicObstacleSyncManager.Instance.Clear();
        EntityManager.Instance.Clear();
    }

    private static void ParseDamageInfo(DamageInfoParam info, GameInfoEvent e)
    {
        var characters = CharacterManager.Instance;
        if (characters.GetCharacter(info.VictimCharacterId.Value) is not { } victim)
            return;

        Ammo? ammo = null;
        if (info.AmmoId.IsInitialized)
        {
            var ammoId = info.AmmoId.Value;
            var observer = AmmoManager.Instance.NetworkObserver;
            ammo = observer.GetAmmo(ammoId, searchInHistory: true) ?? observer.ReadNewAmmo(e, ammoId);
            if (ammo == null)
                Log.Error("Cannot find ammo with id = " + ammoId);
        }

        new CharacterDamageEvent
        {
            VictimCharacter = victim,
            DamagerCharacter = info.DamagerCharacterId.IsInitialized ? characters.GetCharacter(info.DamagerCharacterId.Value) : null,
            Ammo = ammo,
            Damage = info.Damage.Value,
            IsDeadly = info.IsDeadly.Value,
            DamageType = info.DamageType.Value,
        }.Launch();
    }

    /// <summary>Creates a shot's view, which then moves and ends on its own.</summary>
    private static void OnAmmoCreatedEvent(AmmoCreatedEvent e)
    {
        if (CharacterManager.Instance.GetCharacterBehaviour(e.Ammo.OwnerCharacterId) is not { } owner)
        {
            Log.Error("gameplay manager :: no character = " + e.Ammo.OwnerCharacterId);
            return;
        }

        if (AmmoBehaviourCreateDelegate.FindOrCreate(e.Ammo) is not { } behaviour)
        {
            Log.Error("gameplay manager :: ammoBehaviour is not created");
            return;
        }

        behaviour.Setup(owner, e.Ammo);
        owner.Shoot(behaviour);
    }

    private void OnGameInfoEvent(GameInfoEvent e)
    {
        foreach (var damage in e.Damages.Params)
            ParseDamageInfo(damage, e);

        var characters = CharacterManager.Instance;
        foreach (var character in e.Characters.Params)
            characters.Storage.ParseCharacterInfo(character);

        foreach (var ammo in e.Ammo.Params)
            AmmoManager.Instance.NetworkObserver.ParseAmmoParam(ammo);

        foreach (var collectable in e.Collectables.Params)
            CollectableManager.Instance.NetworkObserver.ParseCollectableParam(collectable);

        characters.SyncManager.OnGameInfoEvent(e);
        DynamicObstacleSyncManager.Instance.OnGameInfoEvent(e);
        foreach (var character in e.Characters.Params)
        {
            if (character.Health.ValueOr(1) <= 0 && _destroyedCharacterIds.Remove(character.CharacterId.Value))
                characters.Storage.DestroyCharacter(character.CharacterId.Value);
        }
    }

    private void OnCharacterDestroyEvent(Messages.CharacterDestroyedEvent e)
    {
        // A client that just joined can receive deaths of unknown characters. Ignore them, because a later character may reuse the ID.
        var characterId = e.CharacterId.Value;
        if (CharacterManager.Instance.GetCharacter(characterId) != null && !_destroyedCharacterIds.Contains(characterId))
            _destroyedCharacterIds.Add(characterId);
    }
}
