using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Platform.Audio;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Vek.Engine.Hosting;
using Vek.Engine.Sound;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Deployables;

public abstract class TurretPart : CharacterPart<TurretBehaviour>;

public sealed class TurretHealth : TurretPart
{
    protected override void OnCreated() => _ = new HealthWatcher(Behaviour);
}

/// <summary>Reports the pose and aim of a turret that belongs to the hero or to one of this client's bots.</summary>
public sealed class TurretControl : TurretPart
{
    private readonly CharacterMovementData _movementData = new();

    public void SendTurretData(bool instantly)
    {
        _movementData.Position.Value = Character.Position = Behaviour.Position2d;
        _movementData.Direction.Value = Character.Direction = Behaviour.Direction2d;
        _movementData.Aim.Value = Character.Aim;
        _movementData.IsAiming = Character.IsAiming;
        OrvaneEngine.Instance.SendCharacterMovement(Character.CharacterId, _movementData, instantly);
    }

    protected override void OnViewUpdate(float deltaTime)
    {
        if (IsDrivenLocally)
            SendTurretData(instantly: false);
    }
}

/// <summary>Fires a turret for the bot logic of its owner's client.</summary>
public sealed class TurretShooting : TurretPart
{
    private float _nextShotTime;

    public float Range => Config.BulletRange;

    private static AbilityTurretConfig Config => BattleConfigs.Ability<AbilityTurretConfig>(AbilityConfig.Identifier.Turret);

    /// <summary>Fires along the character's aim. Does nothing before the landing or faster than the turret's fire rate.</summary>
    public void Shot()
    {
        if (!Behaviour.IsValid || Character.Aim.IsZero || FrameTime.Elapsed < _nextShotTime)
            return;

        _nextShotTime = FrameTime.Elapsed + Config.FireRate;
        var configId = OrvaneConfigurator.GetSecondaryAmmoConfigId(Behaviour.Owner!.GetUserId(), AbilityConfig.Identifier.Turret);
        var direction = Character.Aim.Normalized;
        var orvane = OrvaneEngine.Instance;
        orvane.InstantiateAmmo(Character, orvane.GetAmmoConfig(configId), direction, Character.Position + direction * Range, null, null, 0);
    }
}

public sealed class TurretAudio : TurretPart
{
    public AudioSource ShootSource = null!;
    public AudioSource EffectSource = null!;
    public AudioClipInfo TurretShot = null!;
    public AudioClipInfo TurretOpen = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        Behaviour.OnRegularShoot += OnShoot;
        Behaviour.OnAbilityShoot += OnShoot;
        Behaviour.OnValid += () => EffectSource.Play(TurretOpen);
        Behaviour.OnDie += () => BattleLifecycle.Instance.ObjectFactory.SpawnTurretDeathAudioEffect(Character.Position.ToVector3());
    }

    private void OnShoot(AmmoBehaviour ammo) => ShootSource.Play(TurretShot);
}
