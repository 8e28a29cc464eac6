/*
 * Hands out pooled battle effects and builds map objects from templates. OnCreate must run before
 * the pooled spawns, because it fills the pools that they look up by template name; OnDestroy
 * empties them. A pooled spawn goes through EffectPools to CreateFromPool, which marks the effect
 * with its pool so that AutoDestroyable can send it back when its lifetime ends. Some methods then
 * fetch a component from the effect, to set it up or to return it to the caller. Collectables,
 * control points and the effects that a view keeps come straight from ObjectTemplates and have no
 * pool here.
 */
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Battle.MapObjects.Collectables;
using Grimtread.Client.Battle.MapObjects.Destroyables;
using Grimtread.Client.Battle.MapObjects.Sectors;
using Grimtread.Client.Battle.Modes;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Client.Vehicles.Looks;
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Client.Vehicles.Wrecks;
using Grimtread.Model;
using Grimtread.Model.Play;
using Grimtread.Model.Vehicles;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Simulation.Client;
using Vek.Simulation.World;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Battle.Pools;

/// <summary>
/// Pools explosions, hits, wrecks and positional sounds, and creates the map's objects. A spawn returns null when its template is missing.
/// </summary>
public sealed class ObjectFactory : ILifecycleListener
{
    /// <summary>
    /// Distance by which a hit is pulled off the wall's face, back toward the shooter.
    /// </summary>
    private const float WallHitOffset = 0.35f;
    /// <summary>
    /// Length of the line traced back from the hit to find the wall's face; it only has to be long
    /// enough to leave the obstacle.
    /// </summary>
    private const float HitTraceLength = 1000;

    private readonly ExplosionsRegistry _explosions = ExplosionsRegistry.Instance!;
    private readonly EffectsRegistry _effects = EffectsRegistry.Instance!;
    private readonly GlobalRegistry _global = GlobalRegistry.Instance!;
    private readonly UnitsRegistry _units = UnitsRegistry.Instance!;
    private readonly PoolSet<AutoDestroyable> _pools = new();
    /// <summary>
    /// Wreck template of each available vehicle, filled in OnCreate. A vehicle that is missing here
    /// gets an error in the log instead of a wreck.
    /// </summary>
    private readonly Dictionary<VehicleConfig.Identifier, string> _corpses = [];
    private readonly EventObserver<PropBrokenEvent> _propObserver = new();
    /// <summary>
    /// Reused for each hit and moved to its position. Its radius of 1 decides how near a wall must
    /// be for the hit to be moved.
    /// </summary>
    private readonly Circle _hitCircle = new(Vector2.Zero, 1);
    private readonly FixtureSystem.ScanHandler _keepFirstObstacle;
    private readonly ControlPointsRegistry _controlPoints;
    /// <summary>
    /// Carries the scan's result from the callback back to SpawnHit, which clears it before each
    /// scan so that an earlier wall is not used again.
    /// </summary>
    private Fixture? _hitObstacle;

    public ObjectFactory(ControlPointsRegistry controlPoints)
    {
        _controlPoints = controlPoints;
        // Stops at the first obstacle reported, which need not be the nearest one when several
        // touch the circle.
        _keepFirstObstacle = fixture =>
        {
            _hitObstacle = fixture;
            return FixtureSystem.Result.Stop;
        };
    }

    /// <summary>
    /// The pool has to be set at each acquire, because AutoDestroyable clears Origin when it
    /// returns the effect. An effect without it would be destroyed at the end of its life instead
    /// of being reused.
    /// </summary>
    public static AutoDestroyable CreateFromPool(SceneObjectPool<AutoDestroyable> pool)
    {
        var effect = pool.Acquire();
        effect.Origin = pool;
        return effect;
    }

    /// <summary>
    /// Each row gives a template, the number of idle objects to keep and the number to make ahead.
    /// A template spawned through the pool set needs a row here, or its spawn returns null; a
    /// preload of 0 leaves creation to the first use.
    /// </summary>
    public void OnCreate()
    {
        (string Template, int Size, int Preload)[] pools =
        [
            (_explosions.Regular, 20, 10), (_explosions.Artillery, 20, 6), (_explosions.Vehicle, 6, 3), (_explosions.AirStrike, 6, 1),
            (_explosions.RocketStrike, 24, 8), (_explosions.BulletMegaHit, 24, 8), (_explosions.ExplosiveBulletHit, 20, 10),
            (_explosions.BulletHit, 20, 10), (_explosions.CannonHit, 20, 10), (_explosions.BulletMiss, 20, 10),
            (_explosions.CannonMiss, 20, 10), (_explosions.DashSparks, 6, 1), (_explosions.TrackedMine, 6, 0),
            (_explosions.FlashBang, 6, 0), (_explosions.Napalm, 6, 0), (_explosions.Pollution, 6, 0), (_explosions.SmokeGrenade, 12, 0),
            (_explosions.DoubleRocket, 6, 0), (_explosions.Lightning, 6, 0), (_explosions.LightningHit, 12, 0),
            (_effects.SmokeHidingArea, 6, 0), (_effects.GearVehicle, 6, 0), (_effects.GearAmmo, 12, 0),
            (_global.AudioEffectAmmo, 10, 1), (_global.AudioEffect, 10, 1),
        ];
        foreach (var (template, size, preload) in pools)
            _pools.Add(template, size, preload);

        // Stores the wreck's template name and adds its pool in one step, so the dictionary and
        // the pool set cover the same vehicles.
        foreach (var vehicle in PlayConfigStorage.PlayConfig.AvailableVehicles.Where(id => id != VehicleConfig.Identifier.Undefined))
            _pools.Add(_corpses[vehicle] = VehiclesRegistry.Instance!.GetCorpse(vehicle), 6, 0);
        // Subscribed after the pools are filled, so that a breaking prop finds the pool for its
        // sound.
        _propObserver.Subscribe(OnPropBroken);
    }

    public void OnDestroy()
    {
        // Unsubscribes before the cleanup, so that no prop event can ask for a sound from emptied
        // pools.
        _propObserver.Unsubscribe();
        _pools.Cleanup();
    }

    public void SpawnExplosion(Vector3 position) => _pools.Spawn(_explosions.Regular, position);

    /// <summary>
    /// The radius serves as the scale, with a floor of 1: a radius of 0.5 is shown at 1, and a
    /// radius of 3 at 3.
    /// </summary>
    public void SpawnArtilleryExplosion(Vector3 position, float explosionRadius) =>
        _pools.Spawn(_explosions.Artillery, position, MathF.Max(explosionRadius, 1));

    public void SpawnVehicleExplosion(Vector3 position) => _pools.Spawn(_explosions.Vehicle, position);

    /// <summary>
    /// Launch starts the strike from the position where the effect was just placed, and is skipped
    /// when the pool or the component is missing.
    /// </summary>
    public void SpawnAirStrikeExplosion(Vector3 position) =>
        _pools.Spawn(_explosions.AirStrike, position)?.Get<AirStrikeExplosion>()?.Launch(position);

    public RocketStrikeExplosion? SpawnRocketStrikeExplosion(Vector3 position) =>
        _pools.Spawn(_explosions.RocketStrike, position)?.Get<RocketStrikeExplosion>();

    public void SpawnBulletMegaHit(Vector3 position) => _pools.Spawn(_explosions.BulletMegaHit, position);

    public ExplosiveBulletHit? SpawnExplosiveHit(Vector3 position) =>
        _pools.Spawn(_explosions.ExplosiveBulletHit, position)?.Get<ExplosiveBulletHit>();

    /// <summary>Shows a hit. One next to a wall is moved onto the wall's face toward the shooter.</summary>
    /// <param name="direction">The shot's unit direction on the battle plane.</param>
    public void SpawnHit(Vector3 position, bool isCannon, Vector2 direction, float scale)
    {
        // Works on the battle plane, where the scene's z becomes y.
        var point = position.ToVector2();
        (_hitCircle.Position, _hitObstacle) = (point, null);
        GameplayManager.Instance.FixtureSystem.Scan(_hitCircle, Fixture.Type.Obstacle, _keepFirstObstacle);
        // Traces from the hit back along the shot to where the line meets the obstacle, then steps
        // off that face. A shot along (1, 0) that hits at x 10.4 in a wall whose face is at x 10
        // is shown at 9.65. With no obstacle or no intersection, the hit stays where it was.
        if (_hitObstacle != null && _hitObstacle.Shape.GetIntersection(point, point - direction * HitTraceLength, out var face))
            point = face - direction * WallHitOffset;
        // Goes back to the scene: the plane's y returns to z, and the height is that of the
        // original hit.
        _pools.Spawn(isCannon ? _explosions.CannonHit : _explosions.BulletHit, new Vector3(point.x, position.y, point.y), scale);
    }

    /// <summary>
    /// Unlike a hit, a miss is shown exactly at the given position, without a search for a wall.
    /// </summary>
    public void SpawnMiss(Vector3 position, bool isCannon, float scale) =>
        _pools.Spawn(isCannon ? _explosions.CannonMiss : _explosions.BulletMiss, position, scale);

    /// <param name="direction">The scene point that the sparks look at.</param>
    public void SpawnDashSparks(Vector3 position, Vector3 direction) =>
        _pools.Spawn(_explosions.DashSparks, position)?.Transform.LookAt(direction);

    /// <summary>
    /// Scaled by the radius as the artillery explosion is, and never below 1.
    /// </summary>
    public void SpawnTrackedMineExplosion(Vector3 position, float explosionRadius) =>
        _pools.Spawn(_explosions.TrackedMine, position, MathF.Max(explosionRadius, 1));

    public void SpawnFlashBangExplosion(Vector3 position) => _pools.Spawn(_explosions.FlashBang, position);

    /// <summary>
    /// Returns the component so that the caller can configure the effect, or null when the pool or
    /// the component is missing.
    /// </summary>
    public NapalmExplosion? SpawnNapalmExplosion(Vector3 position) =>
        _pools.Spawn(_explosions.Napalm, position)?.Get<NapalmExplosion>();

    public PollutionExplosion? SpawnPollutionExplosion(Vector3 position) =>
        _pools.Spawn(_explosions.Pollution, position)?.Get<PollutionExplosion>();

    public SmokeGrenadeExplosion? SpawnSmokeGrenadeExplosion(Vector3 position) =>
        _pools.Spawn(_explosions.SmokeGrenade, position)?.Get<SmokeGrenadeExplosion>();

    public SmokeGrenadeHidingArea? SpawnSmokeGrenadeHidingArea(Vector3 position) =>
        _pools.Spawn(_effects.SmokeHidingArea, position)?.Get<SmokeGrenadeHidingArea>();

    /// <summary>
    /// Uses the same component type as the explosive bullet hit, but takes the effect from its own
    /// pool.
    /// </summary>
    public ExplosiveBulletHit? SpawnDoubleRocketExplosion(Vector3 position) =>
        _pools.Spawn(_explosions.DoubleRocket, position)?.Get<ExplosiveBulletHit>();

    public void SpawnLightningHit(Vector3 position) => _pools.Spawn(_explosions.LightningHit, position);

    public void SpawnLightningExplosion(Vector3 position) => _pools.Spawn(_explosions.Lightning, position);

    /// <summary>Creates the sparks on an electrocuted character. Not pooled, because the view keeps and restarts them.</summary>
    public SceneObject? SpawnLightningShockWave(Transform parent) => ObjectTemplates.Create(_effects.LightningShockWave, parent);

    /// <summary>Creates the torn tracks of a knocked-out vehicle. Not pooled, because the view keeps them.</summary>
    public KnockOutStrikeDestroyedTracks? SpawnKnockOutStrikeDestroyedTracks(Transform parent) =>
        ObjectTemplates.Create(_effects.DestroyedTracks, parent)?.Get<KnockOutStrikeDestroyedTracks>();

    public AutoDestroyable? SpawnGearEffectVehicle(Transform parent, GearEffect type) => Attach(_effects.GearVehicle, parent, type);

    public AutoDestroyable? SpawnGearEffectAmmo(Transform parent, GearEffect type) => Attach(_effects.GearAmmo, parent, type);

    /// <summary>Places a dying vehicle's wreck. A failure is only logged, because the caller is applying a replication update.</summary>
    public void SpawnVehicleCorpse(Transform transform, VehicleBehaviour behaviour, Vector3 velocity)
    {
        var vehicle = behaviour.VehicleConfig.ConfigId;
        try
        {
            // Covers both a vehicle without a registered wreck and a template without a pool.
            if (!_corpses.TryGetValue(vehicle, out var template) || _pools.Spawn(template, transform.Position) is not { } wreck)
            {
                Log.Error("Undefined config ID for tank corpse!");
                return;
            }

            wreck.Transform.Rotation = transform.Rotation;
            wreck.Get<VehicleExplosion>()?.Setup(velocity);
            // Inactive children are searched as well, so a corpse that is switched off inside the
            // wreck is still found. If there is none, the next line throws and the catch below
            // logs it.
            var corpse = wreck.Object.InChildren<VehicleCorpse>(includeInactive: true)!;
            // Wrecks are reused, so an offset left from an earlier use is cleared before the
            // corpse is announced.
            corpse.Transform.LocalPosition = Vector3.Zero;
            // Launched last, so that listeners receive a corpse that already has its place and
            // rotation.
            new CorpseSpawnEvent(corpse.Transform, behaviour).Launch();
        }
        catch (Exception exception)
        {
            Log.Error($"SpawnVehicleCorpse {vehicle}: {exception}");
        }
    }

    /// <summary>
    /// Plays nothing when the owner is null or not a vehicle, because the sound is chosen by the
    /// vehicle's config ID.
    /// </summary>
    public void SpawnAmmoExplosionAudioEffect(Vector3 position, ICharacterBehaviour? ammoOwner)
    {
        if (ammoOwner is VehicleBehaviour vehicle)
            SpawnAmmoAudio(position)?.SetupAsExplosion(vehicle.VehicleConfig.ConfigId);
    }

    /// <summary>
    /// Takes no shot type: the light shot's hit sound stands for all hits that come through here.
    /// </summary>
    public void SpawnAmmoHitAudioEffect(Vector3 position) => SpawnAmmoAudio(position)?.SetupAsHit(ShotConfig.Identifier.Light);

    public void SpawnLightningShotAudioEffect(Vector3 position) => SpawnAmmoAudio(position)?.SetupAsLightningShot();

    public void SpawnResourceCollectedAudioEffect(Vector3 position) => SpawnAudio(position)?.Play(Sounds.Clips.ResourceCollected);

    public void SpawnResourceDropAudioEffect(Vector3 position) => SpawnAudio(position)?.Source.PlayVaried(Sounds.Clips.ResourceDrop);

    public void SpawnResourceSpawnAudioEffect(Vector3 position) => SpawnAudio(position)?.Play(Sounds.Clips.ResourceSpawn);

    public void SpawnDestroyableAudioEffect(Vector3 position, DestroyableBehaviour.AudioType type) =>
        SpawnAudio(position)?.SetupAsDestroyable(type);

    public void SpawnForestVehicleEnterAudioEffect(Vector3 position) => SpawnAudio(position)?.SetupAsForestVehicleEnter();

    public void SpawnTurretDeathAudioEffect(Vector3 position) => SpawnAudio(position)?.SetupAsTurretDeath();

    public ICollectableBehavior? SpawnCollectableBooster(float x, float y) => Create<ICollectableBehavior>(_units.CollectableBooster, x, y);

    public ICollectableBehavior? SpawnCollectableHealth(float x, float y) => Create<ICollectableBehavior>(_units.CollectableHealth, x, y);

    public ICollectableBehavior? SpawnCollectablePoints(float x, float y) => Create<ICollectableBehavior>(_units.CollectablePoint, x, y);

    public ICollectableBehavior? SpawnResource(float x, float y) => Create<ICollectableBehavior>(_units.Resource, x, y);

    public CollectablePointBehaviour? SpawnResourcePointForHunt(float x, float y) =>
        Create<CollectablePointBehaviour>(_units.ResourcePoint, x, y);

    /// <summary>
    /// The registry is handed over in the creation callback, so the control point has it by the
    /// time Create returns to the caller.
    /// </summary>
    public SceneObject? SpawnControlPoint() => ObjectTemplates.Create(
        _units.ControlPointBase, null, created => created.Get<ControlPointBehaviour>()!.Registry = _controlPoints);

    public SceneObject? SpawnDeathArea() => ObjectTemplates.Create(_units.DeathArea);

    public SceneObject? SpawnGameModifier(GameModifier gameModifier) => ObjectTemplates.Create(_units.GameModifierItems[gameModifier]);

    /// <summary>
    /// Plays the sound of a broken prop at its position, chosen by the material type that the event
    /// carries.
    /// </summary>
    private void OnPropBroken(PropBrokenEvent e) => SpawnDestroyableAudioEffect(e.Position, e.Audio);

    /// <summary>
    /// Puts the battle plane's point on the ground of the scene, so (4, 7) becomes (4, 0, 7). Gives
    /// null when the template is missing, and also when the created object has no component of type
    /// T.
    /// </summary>
    private static T? Create<T>(string template, float x, float y) where T : class =>
        ObjectTemplates.Create(template, null, created => created.Transform.Position = new Vector3(x, 0, y))?.Get<T>();

    /// <summary>
    /// Places the effect at the parent before attaching it, so that it follows the parent from
    /// there; AutoDestroyable detaches it again on its return to the pool. The colour is set at
    /// each spawn, because a reused effect may last have served another gear type.
    /// </summary>
    private AutoDestroyable? Attach(string template, Transform parent, GearEffect type)
    {
        var effect = _pools.Spawn(template, parent.Position);
        effect?.Transform.SetParent(parent);
        effect?.Object.InChildren<ParticleGroup>()?.SetColor(type.GetColor());
        return effect;
    }

    /// <summary>
    /// Passes a missing pool or component on as null, which lets the callers skip their setup with
    /// a null check.
    /// </summary>
    private AmmoAudioBehaviour? SpawnAmmoAudio(Vector3 position) =>
        _pools.Spawn(_global.AudioEffectAmmo, position)?.Get<AmmoAudioBehaviour>();

    private EffectAudioBehaviour? SpawnAudio(Vector3 position) => _pools.Spawn(_global.AudioEffect, position)?.Get<EffectAudioBehaviour>();
}
