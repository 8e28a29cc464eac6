using System.Collections;
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Platform.Audio;
using Grimtread.Model.Abilities;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.Sound;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>A thrown mine: it beeps when it lands, hides when it is armed, and shows itself again when an enemy sets it off.</summary>
public sealed class MineBehavior : ThrownAbilityBehaviour
{
    private const float MaxLifetime = 300f;
    private const float BlastSeconds = 2f;

    public SceneObject Model = null!;

    /// <summary>The ring that shows the blast radius while the mine is visible.</summary>
    public ColorizableZoneEffect Zone = null!;

    /// <summary>The marker with which an armed mine stays visible to its own team.</summary>
    public SceneObject AllyMark = null!;

    /// <summary>The explosion's particles, two units wide at scale 1.</summary>
    public ParticleGroup Blast = null!;

    public AudioSource Source = null!;
    public AudioClipInfo ActivationSound = null!;
    public AudioClipInfo ExplosionSound = null!;
    public int BeepsCount = 2;
    public float BeepsPeriod = 0.65f;

    private AbilityMinesConfig _config = null!;
    private Routine? _beeps;

    // The owner's view is pooled, and may serve another character before the mine goes off.
    private byte _teamIndex;
    private bool _isTriggered;

    protected override bool ArcGrowsWithDistance => false;

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        base.Setup(owner, ammo);
        (_teamIndex, _isTriggered) = (owner.Character.TeamIndex, false);
        _config = BattleConfigs.Ability<AbilityMinesConfig>(ammo);
        DestroyingTime = MaxLifetime;
        Blast.Transform.LocalScale = Vector3.One * _config.ExplosionRadius;
        Show(model: true, zone: false, mark: false);
    }

    public override void Die(bool spawnExplosion)
    {
        if (!spawnExplosion)
        {
            base.Die(false);
            return;
        }

        _beeps?.Stop();
        Source.PlayVaried(ExplosionSound);
        KickVehicles(Ammo.AmmoConfig.ExplosionRadius);
        Show(model: false, zone: false, mark: false);
        Blast.Play();
        DieAfter(BlastSeconds);
    }

    protected override void OnLanded()
    {
        Transform.Rotation = Quaternion.Identity;
        Show(model: true, zone: true, mark: false);
        _beeps = StartRoutine(Beep());
        SpawnLandingDust();
    }

    protected override void OnArmed()
    {
        if (!_isTriggered)
            Show(model: false, zone: false, mark: IsAlly);
    }

    protected override void OnTriggered()
    {
        _isTriggered = true;
        Source.Play(ActivationSound);
        Show(model: true, zone: true, mark: false);
    }

    private void Show(bool model, bool zone, bool mark)
    {
        Model.SetActive(model);
        AllyMark.SetActive(mark);
        Zone.Object.SetActive(zone);
        if (zone)
            Zone.Setup(_config.ExplosionRadius, ShotColor);
    }

    private IEnumerator Beep()
    {
        for (var i = 0; i < BeepsCount; i++)
        {
            Source.Play(ActivationSound);
            yield return Wait.Seconds(BeepsPeriod);
        }
    }

    private void KickVehicles(float radius)
    {
        var center = LandingPosition.ToVector2();
        foreach (var view in CharacterManager.Instance.Storage.CharacterBehaviours)
        {
            if (view is VehicleBehaviour vehicle && vehicle.Character.TeamIndex != _teamIndex
                && Vector2.Distance(vehicle.Control.HitCollider.ClosestPoint(LandingPosition).ToVector2(), center) < radius)
                vehicle.Control.Kick((vehicle.Character.Position - center).Normalized * _config.KickDistance, _config.KickDuration);
        }
    }
}
