using Grimtread.Client.Art.Effects;
using Grimtread.Client.Vehicles.Aiming;
using Grimtread.Model.Battle.Ammunition;
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;

namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>The muzzle of a charging gun: a glow while it charges, and a fan of up to three beams that widens with the charge.</summary>
public sealed class VehicleMuzzleDynamic : VehicleMuzzle
{
    private const float DegreesPerBeam = 10f;

    // Which beam objects are used for one, two and three beams.
    private static readonly int[][] BeamsByCount = [[1], [0, 2], [0, 1, 2]];

    public ParticleGroup ChargingEffect = null!;
    public ParticleGroup ChargedEffect = null!;

    /// <summary>The three beam objects, each one unit long along z.</summary>
    public Transform[] Beams = [];

    public float BeamSeconds = 0.5f;

    private readonly Vector3[] _beamEnds = new Vector3[BeamsByCount.Length];
    private double _beamsEndTime;

    protected override void OnCreated()
    {
        base.OnCreated();
        Behaviour.OnChangeAimingGun += OnChangeAimingState;
        Behaviour.Shooting.OnChangeCharged += () => ChargedEffect.IsEmitting = Behaviour.Shooting.Charging!.IsCharged;
    }

    protected override void OnUpdate()
    {
        for (var i = 0; i < Beams.Length; i++)
        {
            if (FrameTime.Elapsed >= _beamsEndTime)
                Beams[i].Object.SetActive(false);
            else
                Beams[i].LookAt(_beamEnds[i]);
        }
    }

    protected override void OnRegularShoot(byte shotIndex, AmmoConfig ammoConfig, Ammo? ammo)
    {
        base.OnRegularShoot(shotIndex, ammoConfig, ammo);
        if (ammo != null)
            ShowBeams((ammo.FinishPosition - ammo.StartPosition).Normalized, ammo.GetAmmoChargingRange(), ammo.GetAmmoChargingAngle());
        else if (Behaviour.Shooting.Charging is { } charging)
            ShowBeams(Character.Aim, charging.LastShot.Range, charging.LastShot.Angle);
    }

    private void OnChangeAimingState()
    {
        ChargingEffect.IsEmitting = Behaviour.IsAimingGun;
        ChargedEffect.IsEmitting &= Behaviour.IsAimingGun;
    }

    private void ShowBeams(Vector2 direction, float range, float angle)
    {
        var start = Behaviour.Position2d + direction * Config.ShootOffset + Behaviour.Direction2d * Config.TowerOffset;
        var across = direction.PerpendicularClockwise().Normalized * (2f * range * MathF.Tan(angle / 2f * Vector2.Deg2Rad));
        var used = BeamsByCount[Math.Clamp((int)(angle / DegreesPerBeam), 1, BeamsByCount.Length) - 1];
        for (var k = 0; k < used.Length; k++)
        {
            var end = start + direction * range + across * (0.5f - k / MathF.Max(1f, used.Length - 1f));
            var length = LineOfFire.FindObstacle(start, end) is { } hit ? MathF.Min(range, Vector2.Distance(start, hit)) : range;
            var beam = Beams[used[k]];
            beam.LookAt(_beamEnds[used[k]] = new Vector3(end.x, beam.Position.y, end.y));
            beam.LocalScale = new Vector3(length, 1f, length);
            beam.Object.SetActive(true);
        }

        _beamsEndTime = FrameTime.Elapsed + BeamSeconds;
    }
}
