/*
 * Registers character views by id. OnOrvaneCharacterCreated asks SpawnCharacter for a view, taken
 * from a template or from the pool of its vehicle and skin, and stores it;
 * StandardCharacterBehaviour.Die ends the registration through DestroyCharacter. The pools are
 * built on the first battle or lobby scene event and stay registered from then on, while each
 * battle scene event empties the character lookups. Network ability events are passed on to the
 * vehicle with the matching id.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.Vehicles;
using Grimtread.Client.Vehicles.Looks;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Grimtread.Model.Vehicles;
using System.Globalization;
using Vek.Core.Collections;
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Engine.Routines;
using Vek.Engine.Templates;
using Vek.Network.Client;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Battle.Characters;

/// <summary>Creates the view of every simulated character and finds it again by character id.</summary>
public sealed class CharacterObjectManager : BaseManager<CharacterObjectManager>
{
    private const int TutorialSkin = 2;
    private const int PoolSize = 6;

    /// <summary>
    /// Keyed by vehicle and skin together: vehicle 3 in skin 2 has the key 3 * 255 + 2 = 767.
    /// </summary>
    private readonly Dictionary<VehicleTemplateId, SceneObjectPool<VehiclePoolable>> _vehiclePools = [];
    /// <summary>
    /// Holds the same views as the list below, so both must be changed together.
    /// </summary>
    private readonly Dictionary<int, StandardCharacterBehaviour> _charactersDictionary = [];
    private readonly List<StandardCharacterBehaviour> _characters = [];

    public CharacterObjectManager()
    {
        _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);
        // An id without a view, or with a view that is not a vehicle, is ignored.
        _ = new NetworkEventObserver<AbilityActivatedEvent>(e => GetVehicle(e.CharacterId.Value)?.NotifyAbilityActivated());
        _ = new NetworkEventObserver<AbilitySetupEvent>(e => GetVehicle(e.CharacterId.Value)?.SetupAbility());
    }

    /// <summary>The living views, in no particular order. Read only; a list so that enumerating allocates nothing.</summary>
    public List<StandardCharacterBehaviour> Characters => _characters;

    public StandardCharacterBehaviour? GetCharacter(int characterId) => _charactersDictionary.GetValueOrDefault(characterId);

    /// <summary>Returns the local player's vehicle, or null while it has none.</summary>
    public VehicleBehaviour? GetHeroCharacter() =>
        OwnerManager.Instance.GetHeroOwner() is { } hero ? GetVehicleOfOwner(hero.OwnerId) : null;

    public VehicleBehaviour? GetVehicleOfOwner(int ownerId)
    {
        foreach (var view in _characters)
        {
            // Views are registered before their Setup, so Character may still be null here.
            if (view is VehicleBehaviour { HasCharacter: true } vehicle && vehicle.Character.OwnerId == ownerId)
                return vehicle;
        }

        return null;
    }

    /// <summary>Creates the view of a character, which the simulation then sets up.</summary>
    public ICharacterBehaviour? OnOrvaneCharacterCreated(Character character, BattleSession battle)
    {
        // A repeated call for one id returns the existing view; the Add below would throw on the
        // duplicate key.
        if (GetCharacter(character.CharacterId) is { } known)
            return known;
        if (SpawnCharacter(character.Config) is not { } view)
            return null;

        view.Battle = battle;
        _charactersDictionary.Add(character.CharacterId, view);
        _characters.Add(view);
        return view;
    }

    /// <summary>
    /// Die calls this last, after OnDie, so subscribers can still find the view by id. It needs
    /// Character to be bound still. Don't let a view die inside a foreach over Characters, as the
    /// removal invalidates the enumerator.
    /// </summary>
    public void DestroyCharacter(StandardCharacterBehaviour view)
    {
        _characters.FastRemove(view);
        _charactersDictionary.Remove(view.Character.CharacterId);
    }

    private VehicleBehaviour? GetVehicle(int characterId) => GetCharacter(characterId) as VehicleBehaviour;

    private StandardCharacterBehaviour? SpawnCharacter(CharacterConfig config)
    {
        if (FindTemplate(config) is { } template)
            return ObjectTemplates.Create(template)?.Get<StandardCharacterBehaviour>();
        // For a vehicle, UserData holds its number as text. Null, non-numeric or out-of-range text
        // gives no view.
        if (!short.TryParse(config.UserData, CultureInfo.InvariantCulture, out var vehicle))
            return null;

        // A tutorial vehicle ignores its configured skin: with Skin 0 it still comes from the pool
        // for skin 2.
        var skin = OrvaneConfigurator.IsCharacterTutorialVehicleConfigId(config.ConfigId) ? TutorialSkin : config.Skin;
        if (!_vehiclePools.TryGetValue(new VehicleTemplateId((VehicleConfig.Identifier)vehicle, skin), out var pool))
            return null;

        var poolable = pool.Acquire();
        poolable.Origin = pool;
        return poolable.VehicleBehaviour;
    }

    // Everything but vehicles is created from its template and destroyed at death.
    private static string? FindTemplate(CharacterConfig config)
    {
        var units = UnitsRegistry.Instance!;
        if (config.IsAbility())
            return config.GetAbilityIdentifier() == AbilityConfig.Identifier.Turret ? units.Turret : units.TrackedMine;
        if (config.IsRadar())
            return units.Radar;
        if (config.IsChestPoints())
            return units.ChestPoints;
        return config.IsChestBooster() ? units.ChestBooster : null;
    }

    private void InitPool()
    {
        VehicleModels.PreloadAsync().Forget();
        foreach (var vehicle in PlayConfigStorage.PlayConfig.AvailableVehicles.Where(id => id != VehicleConfig.Identifier.Undefined))
        {
            for (byte skin = 0; skin < VehicleSlot.SkinCount; skin++)
            {
                // Preloading nothing leaves room to set the ids and the callback before the first
                // clone is created, since ApplySkin reads both ids from the pool.
                var pool = PoolFactory.CreatePool<VehiclePoolable>(VehiclesRegistry.Instance!.GetBattle(vehicle), PoolSize, preloadSize: 0);
                (pool.VehicleId, pool.SkinId, pool.OnCreateObject) = ((byte)vehicle, skin, ApplySkin);
                _vehiclePools[new VehicleTemplateId(vehicle, skin)] = pool;
            }
        }
    }

    /// <summary>
    /// On a missing component or texture it only logs, and the clone keeps the look of its
    /// template. With two textures, skin ids 0 and 1 are valid and 2 is rejected.
    /// </summary>
    private static void ApplySkin(SceneObjectPool<VehiclePoolable> pool, VehiclePoolable clone)
    {
        var vehicle = (VehicleConfig.Identifier)pool.VehicleId;
        var textures = VehiclesRegistry.Instance!.GetSkinTextures(vehicle);
        if (clone.Get<VehicleSkin>() is not { } skin)
            Log.Error($"vehicle skin is null at {vehicle}");
        else if (pool.SkinId >= textures.Count)
            Log.Error("lobby vehicle skin changer :: invalid skin id");
        else
            skin.SetSkin(textures[pool.SkinId]);
    }

    /// <summary>
    /// Leaves the cleaned pools in the dictionary, so the next battle reuses them and InitPool is
    /// not run again.
    /// </summary>
    private void Clear()
    {
        foreach (var pool in _vehiclePools.Values)
            pool.Cleanup();
        _charactersDictionary.Clear();
        _characters.Clear();
    }

    private void OnSceneContextEvent(SceneContextEvent e)
    {
        if (e.Scene is not (SceneName.BattleScene or SceneName.LobbyScene))
            return;

        // An empty dictionary means that the pools were not built yet.
        if (_vehiclePools.Count == 0)
            InitPool();

        // Also on entering: a vehicle that died in the last frame of the previous battle was pooled and then destroyed with its scene.
        if (e.Scene == SceneName.BattleScene)
            Clear();
    }
}
