/*
 * Moves the battle's camera rig after one tracked vehicle, shakes it on shots and hits, and
 * decides whom to track next when that vehicle dies. Events drive the state: the created battle is
 * stored first, the prepare round places the rig, and the hero's vehicle starts tracking, which
 * runs the start sequence once. Each late update then passes the vehicle's position through the
 * current follower and advances the shakes. The follower is swapped from a timed flight to a
 * smooth one when the fly-in arrives. Most paths read the battle, so its creation event has to
 * come before any vehicle is tracked.
 */
using System.Collections;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Vehicles;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Scenes;

namespace Grimtread.Client.Battle.Cameras;

/// <summary>
/// The battle's camera rig. It sits on the ground, and its child camera has the height and pitch. The battle starts after its fly-in.
/// </summary>
[CallbackOrder(-100)] // Before everything that projects onto the screen.
public sealed class CameraBehaviour : SceneSingleton<CameraBehaviour>
{
    /// <summary>
    /// The smooth follower's pull back into the bounds gains this much weight per second just
    /// outside them, so it takes about 2 seconds. From 4 units outside, the rate is five times
    /// higher, 2.5 per second. The timed follower ignores it.
    /// </summary>
    private const float ClampSpeed = 0.5f;
    private const float TutorialZOffset = 4.6f;
    private const float TutorialZoomSeconds = 5;
    private const byte FlippedTeam = 2;

    // The border behind the player is the nearest to the camera, which would otherwise show much of the land beyond it.
    private const float NearSideInset = 5;

    // The longest gun range that fits on screen together with the vehicle at the default field of view.
    private const float MaxRangeInView = 22;

    public Camera Camera = null!;
    public Transform? ShakeTransform;
    public CameraShakeData HitShakeData = new();
    public CameraShakeData MyShotShakeData = new();
    public CameraShakeData NearbyShotShakeData = new();

    private readonly CleanableKeeper _observers = new();
    private readonly EventObserver<CharacterDestroyedEvent> _destroyedObserver = new();
    private readonly EventObserver<CharacterBehaviourEvent> _teamMateObserver = new();
    private readonly CameraLead _lead = new();
    private CameraKillerTracker _killerTracker = null!;
    /// <summary>
    /// Null until Init has run; tracking a vehicle runs Init before the follower is used.
    /// </summary>
    private ICameraFollower? _follower;
    private ICameraShaker? _shaker;
    /// <summary>
    /// These bounds hold until Configurate supplies the map's own. The y component is the z axis of
    /// the ground.
    /// </summary>
    private Vector2 _minPosition = new(-10, -20);
    private Vector2 _maxPosition = new(10, 20);
    private BattleSession? _battle;
    private bool _isInitialized;
    private float _defaultFieldOfView;

    public VehicleBehaviour? TrackingVehicle { get; private set; }

    /// <summary>
    /// Throws before the battle's creation event. IsFlipNeeded reads the field instead and simply
    /// answers false that early.
    /// </summary>
    private BattleSession Battle => _battle ?? throw new InvalidOperationException("The camera needs a battle.");

    private static float FlyInSeconds => 2 * GameConfigStorage.ConfigModel.ResourceHunting.ResourceSpawnFirstDelay;

    /// <summary>True when the local player sees the map turned by 180 degrees.</summary>
    public static bool IsFlipNeeded() =>
        Instance?._battle?.GameMode.IsFlipNeeded() == true && LocalPlayer.Current.TeamIndex == FlippedTeam;

    /// <summary>Takes the camera bounds from the map.</summary>
    public void Configurate(MapConfig map) => (_minPosition, _maxPosition) = (map.CameraMinPos, map.CameraMaxPos);

    /// <summary>
    /// With null, the rig stays where it is, because late updates stop without a vehicle. A pending
    /// cut to the killer is cancelled only when there is a new vehicle to show.
    /// </summary>
    public void SetTrackingVehicle(VehicleBehaviour? vehicle)
    {
        TrackingVehicle = vehicle;
        _lead.Reset();
        if (vehicle == null)
            return;

        // Scaled from the stored default, so repeated spawns don't add up. The view only widens:
        // with a default of 30 degrees, a range of 33 gives a factor of 1.5 and 45 degrees, while
        // 22 or less keeps 30. An ally's or killer's vehicle leaves the last value in place.
        if (vehicle.IsHeroOwner)
            Camera.FieldOfView = _defaultFieldOfView * MathF.Max(1, vehicle.VehicleConfig.AmmoMaxRangeStanding / MaxRangeInView);

        // Otherwise the delayed cut would take the camera away from this vehicle. The tracker
        // clears its routine before calling here, so it doesn't stop itself.
        _killerTracker.Cancel();
        Init();
        // During the fly-in this restarts the flight from the rig's present position, and the
        // overtake below is ignored. With the smooth follower this call does nothing and the
        // overtake cuts to the vehicle.
        _follower!.StartCatchingUp();
        _follower.OverTake(vehicle.Position2d);
        Battle.InputController.IsInversedInput = IsFlipNeeded();
        ToShakerPredetermined();
        UpdateCameraRotation();
    }

    /// <summary>Runs the start sequence once: the fly-in, or an immediate start in a rejoin or a test drive.</summary>
    public void Init()
    {
        if (_isInitialized)
            return;

        // From here on, OnRound no longer puts the rig back at the far end of the map.
        _isInitialized = true;
        if (Battle.GameMode == GameMode.Tutorial)
            StartRoutine(AddCameraZOffset(TutorialZOffset, TutorialZoomSeconds));
        if (RejoinManager.Instance.IsRejoin || Battle.GameMode == GameMode.Trial)
        {
            // Skips both the pre-start step and the flight.
            InitUserFollow();
            return;
        }

        Battle.Lifecycle.PreStartBattle().Forget();
        ToFollowByTime(InitUserFollow);
    }

    /// <summary>
    /// Called directly or as the arrival of the fly-in. Only a round still in preparation is
    /// started, so rejoining a running one doesn't start it again.
    /// </summary>
    public void InitUserFollow()
    {
        if (Battle.RoundState == RoundState.Prepare)
            Battle.Lifecycle.StartBattle().Forget();
        // The offset has to be set before the overtake, which adopts it at once instead of easing
        // toward it. The overtake also applies the bounds in full, so the first clamp doesn't
        // glide.
        ToFollowSmoothOffset();
        _follower!.UpdateOffset(_lead.DefaultFollowData.NormalizedOffset, _lead.DefaultFollowData.Offset);
        if (TrackingVehicle.Exists())
            _follower.OverTake(TrackingVehicle.Position2d);
    }

    public void ToFollowByTime(Action onArrived)
    {
        var follower = new CameraFollowerByTime(Transform);
        follower.OnArrived += onArrived;

        // The flight ends exactly where the following begins.
        follower.UpdateOffset(_lead.DefaultFollowData.NormalizedOffset, _lead.DefaultFollowData.Offset);
        _follower = follower;
    }

    /// <summary>
    /// An existing smooth follower is kept along with its eased offset, so calling this again
    /// causes no jump.
    /// </summary>
    public void ToFollowSmoothOffset() => _follower = _follower as CameraFollowerSmoothOffset ?? new CameraFollowerSmoothOffset(Transform);

    /// <summary>
    /// Without a shake transform the shaker stays null, and shots and hits leave the camera still.
    /// </summary>
    public void ToShakerPredetermined()
    {
        if (ShakeTransform != null)
            _shaker ??= new CameraShakerPredetermined(ShakeTransform);
    }

    public void UpdateCameraRotation() => Transform.Rotation = Quaternion.Euler(0, IsFlipNeeded() ? 180 : 0, 0);

    /// <summary>Tracks the next allied vehicle that spawns.</summary>
    public void SubscribeOnCharacterSpawnEvent() => _teamMateObserver.Subscribe(OnCharacterBehaviour);

    /// <summary>A routine that eases the camera forward inside its rig.</summary>
    public IEnumerator AddCameraZOffset(float offset, float duration)
    {
        var camera = Camera.Transform;
        var target = camera.LocalPosition + new Vector3(0, 0, offset);
        for (var time = 0f; time < duration; time += FrameTime.Delta)
        {
            // The weight rises from 0 to 1 along a cosine, but it applies to what is left of the
            // way, not to the whole. Halfway through, each frame covers half the remainder, so the
            // camera gets there well before the duration ends.
            camera.LocalPosition = Vector3.Lerp(camera.LocalPosition, target, (1 - MathF.Cos(MathF.PI * time / duration)) / 2);
            yield return null;
        }
    }

    protected override void OnCreated()
    {
        _killerTracker = new CameraKillerTracker(this);
        // Read before any vehicle can widen the view, so the camera must be assigned before the
        // component is created.
        _defaultFieldOfView = Camera.FieldOfView;
        _observers.Add(new EventObserver<BattleCreatedEvent>(OnBattleCreated));
        _observers.Add(new EventObserver<HeroVehicleEvent>(OnHeroVehicle));
        _observers.Add(new EventObserver<CharacterShootingEvent>(OnShooting));
        _observers.Add(new EventObserver<RoundEvent>(OnRound));
        // Has no handler yet; SubscribeOnCharacterSpawnEvent supplies it. Listing it here ends a
        // subscription still open when the rig is destroyed.
        _observers.Add(_teamMateObserver);
    }

    protected override void OnEnabled() => _destroyedObserver.Subscribe(OnCharacterDestroyed);

    protected override void OnDisabled() => _destroyedObserver.Unsubscribe();

    protected override void OnDestroyed() => _observers.Cleanup();

    protected override void OnLateUpdate()
    {
        // A dead or missing vehicle freezes the rig, and running shakes stop advancing too.
        if (!TrackingVehicle.Exists() || !TrackingVehicle.IsAlive)
            return;

        ProcessFollow(TrackingVehicle);
        _shaker?.ProcessShakes();
    }

    private void ProcessFollow(VehicleBehaviour vehicle)
    {
        // The number means a duration to the timed follower and a rate per second to the smooth
        // one.
        var speed = FlyInSeconds;
        if (_follower is CameraFollowerSmoothOffset)
        {
            var data = _lead.Choose(vehicle);
            _follower.UpdateOffset(data.NormalizedOffset, data.Offset);
            speed = data.Speed;
        }

        // The arrival of the fly-in replaces the follower inside this call.
        _follower!.CatchUp(vehicle.Position2d, speed / GameSpeedController.Instance.SpeedCoef);
        // The near side is the low end of y, or the high end when the view is turned. Bounds of
        // -20 to 20 become -15 to 20, or -20 to 15 when flipped.
        var inset = Vector2.Up * NearSideInset;
        if (IsFlipNeeded())
            _follower.Clamp(_minPosition, _maxPosition - inset, ClampSpeed);
        else
            _follower.Clamp(_minPosition + inset, _maxPosition, ClampSpeed);
        _follower.Follow();
    }

    private void OnBattleCreated(BattleCreatedEvent e) => _battle = e.Battle;

    private void OnRound(RoundEvent e)
    {
        if (e.RoundState != RoundState.Prepare || _isInitialized)
            return;

        // The fly-in starts at the far end of the map as the hero sees it.
        Transform.Position = new Vector3(0, 0, Battle.GameMode == GameMode.Trial || IsFlipNeeded() ? _minPosition.y : _maxPosition.y);
        UpdateCameraRotation();
    }

    private void OnHeroVehicle(HeroVehicleEvent e)
    {
        if (e.Status == HeroVehicleEvent.StatusType.Created)
            SetTrackingVehicle(e.Vehicle);
    }

    private void OnCharacterBehaviour(CharacterBehaviourEvent e)
    {
        if (e.Status != CharacterBehaviourEvent.ObjectStatus.Setted
            || e.Character is not VehicleBehaviour { IsAlly: true, IsHeroOwner: false } ally)
            return;

        // Unsubscribing first makes this a one-time choice; allies that spawn later don't take
        // over the camera.
        _teamMateObserver.Unsubscribe();
        SetTrackingVehicle(ally);
    }

    private void OnShooting(CharacterShootingEvent e)
    {
        if (_shaker == null || !TrackingVehicle.Exists())
            return;

        // The shake moves a child of the rig, which is turned round for the second team.
        var direction = Transform.InverseTransformDirection(e.Direction.ToVector3()).ToVector2();
        var isNearbyShot = e.Origin == CharacterShootingEvent.ShotOrigin.NearbyShoot;
        if (e.Character == TrackingVehicle)
        {
            // Passing distance 0 gives the shake its full intensity.
            if (!isNearbyShot)
                _shaker.AddShake(e.Origin == CharacterShootingEvent.ShotOrigin.Hit ? HitShakeData : MyShotShakeData, 0, direction);
            return;
        }

        // Compared as squares: the default limit of 100 means 10 units. Staying below the limit
        // also keeps the shake's intensity, and so its duration, above zero.
        var distanceSquared = Vector2.SqrDistance(TrackingVehicle.Position2d, e.Character.Position2d);
        if (isNearbyShot && distanceSquared < NearbyShotShakeData.MaxDistanceSquared)
            _shaker.AddShake(NearbyShotShakeData, distanceSquared, direction);
    }

    private void OnCharacterDestroyed(CharacterDestroyedEvent e)
    {
        var destroyed = e.Character;
        // The hero's death counts even while another vehicle is tracked; other deaths matter only
        // for the tracked one.
        var isHero = destroyed == CharacterManager.Instance.GetHeroCharacter();
        if (!isHero && TrackingVehicle?.Character != destroyed)
            return;

        SetTrackingVehicle(null);
        if (isHero && Battle is { GameMode: GameMode.ControlSectors or GameMode.ControlSectorsTutorial, TeamMode: not TeamMode.Single })
            StartRoutine(TrackTeamMateLater());
        if (Battle.GameMode.IsKillerTrackingNeeded())
            _killerTracker.Schedule(destroyed.DamagerOwnerId);
    }

    private IEnumerator TrackTeamMateLater()
    {
        yield return Wait.Seconds(GameConfigStorage.ConfigModel.Gameplay.RespawnWindowShowDelay);
        // Looked up after the wait, because the hero may have respawned by then and must keep the
        // camera. Without an allied vehicle nothing changes.
        var views = CharacterObjectManager.Instance;
        if (views.GetHeroCharacter() == null && views.Characters.OfType<VehicleBehaviour>().FirstOrDefault(view => view.IsAlly) is { } mate)
            SetTrackingVehicle(mate);
    }
}
