/*
 * Drives one vehicle without a player. The fixed step steers towards a random goal near the
 * battle's focus and sets the body's velocity; the frame update handles dust, smoke, turret and
 * gun. They share _speed, the speed the vehicle wants, which may differ from the body's real one
 * when something blocks it. Other fighters and shots come from Battle, which must list the
 * fighters for them to see and avoid each other.
 */
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Physics;

namespace Grimtread.Gallery.Battlefield;

/// <summary>A vehicle that drives about, keeps some distance, turns its turret to the nearest enemy and fires.</summary>
public sealed class Fighter : Component
{
    private const float TopSpeed = 6.5f;
    private const float TurnRate = 160f;
    private const float SightRange = 15f;
    private const float PersonalSpace = 4.6f;
    private const float DamageOfShot = 0.025f;

    private SeededRandom _chance = null!;
    private RigidBody _body = null!;
    private ParticleSystem _dust = null!;
    private ParticleSystem _smoke = null!;
    private Vector2 _goal;
    private float _stuckFor;
    private float _reverseFor;
    private float _toNextShot;
    private int _shotsInBurst;
    private float _speed;

    public required Battle Battle { get; init; }

    public required VehicleView View { get; init; }

    public required int Team { get; init; }

    public required string Name { get; init; }

    /// <summary>Tells whether it is the player's own, an ally or an enemy.</summary>
    public required Color Color { get; init; }

    public required Material ShotLight { get; init; }

    /// <summary>More than one for guns with several barrels.</summary>
    public required int ShotsAtOnce { get; init; }

    public float Health { get; private set; } = 1f;

    public Vector2 Place => new(Transform.Position.x, Transform.Position.z);

    public void TakeHit()
    {
        // From full health it takes about 40 hits. The vehicle then explodes and fights on from
        // the same place, fully repaired.
        Health -= DamageOfShot;
        if (Health > 0f)
            return;

        Battle.Effects.Explosion.Show(Transform.Position + new Vector3(0f, 0.8f, 0f), Quaternion.Identity);
        Health = 1f;
    }

    protected override void OnCreated()
    {
        // The name must not be empty. Names with the same first letter and length give the same
        // random sequence.
        _chance = new SeededRandom(Name[0] * 31 + Name.Length);
        var size = View.Model.Size;
        _body = Object.Add(new RigidBody { Mass = 300f });
        // Two spheres in a row stand for the hull. For a size of 2 by 3 the radius is 0.92 and the
        // reach 0.58, so they end at 1.5, just at front and back.
        var (radius, reach) = (size.x * 0.46f, size.y * 0.5f - size.x * 0.46f);
        foreach (var along in (ReadOnlySpan<float>)[reach, -reach])
            Object.Add(new SphereCollider { Radius = radius, Center = new Vector3(0f, 0.5f, along) });

        _dust = BattleEffects.Dust(Object, size.x * 0.8f, size.y * 0.45f);
        _smoke = BattleEffects.Smoke(Object, size.y * 0.3f);
        Health = _chance.Next(0.25f, 1f);
        _toNextShot = _chance.Next(0f, 1.2f);
        PickGoal();
    }

    protected override void OnFixedStep()
    {
        var delta = FrameTime.Delta;
        if ((_goal - Place).Length < 1.5f)
            PickGoal();

        // The goal pulls with strength 1; a neighbour pushes harder the closer it is, with 0.8 at
        // half of PersonalSpace.
        var way = (_goal - Place).Normalized + Battle.PushFromOthers(this, PersonalSpace) * 1.6f;
        var heading = Transform.EulerAngles.y;
        var off = Shortest(MathF.Atan2(way.x, way.y) * Vector2.Rad2Deg - heading);
        var isReversing = (_reverseFor -= delta) > 0f;
        // In reverse it turns the other way, and slower, so that it comes free at a new angle.
        var turn = Math.Clamp(off, -TurnRate * delta, TurnRate * delta) * (isReversing ? -0.4f : 1f);
        _body.MoveRotation(Quaternion.Euler(0f, heading + turn, 0f));

        // Slows down for sharp turns, or it would circle around a goal close by.
        var aim = isReversing ? -0.6f : MathF.Abs(off) > 70f ? 0.2f : 1f;
        _speed += (aim * TopSpeed - _speed) * MathF.Min(1f, 4f * delta);
        // Must come before the velocity is set: until then the body still holds what collisions
        // left of the last one.
        NoticeWalls(delta);
        _body.Velocity = Transform.Forward * _speed;
    }

    protected override void OnUpdate()
    {
        var delta = FrameTime.Delta;
        _dust.Rate = MathF.Abs(_speed) * 3f;
        // Play and Stop are called only when the state has to change.
        if (Health < 0.4f != _smoke.IsEmitting)
        {
            if (Health < 0.4f)
                _smoke.Play();
            else
                _smoke.Stop();
        }

        var enemy = Battle.NearestEnemy(this, SightRange);
        // With no enemy in range the turret turns back to the front.
        AimAt(enemy?.Transform.Position ?? Transform.Position + Transform.Forward, delta);
        _toNextShot -= delta;
        if (enemy != null && _toNextShot <= 0f)
            Fire();
    }

    /// <summary>
    /// Brings an angle into the half circle to either side: from heading 350 to 10 the difference
    /// is -340, which becomes 20.
    /// </summary>
    private static float Shortest(float degrees) => degrees - MathF.Round(degrees / 360f) * 360f;

    private void PickGoal()
    {
        var (turn, reach) = (_chance.Next(0f, MathF.Tau), _chance.Next(4f, 12f));
        _goal = Battle.Focus + new Vector2(MathF.Sin(turn) * 1.3f, MathF.Cos(turn) * 0.8f) * reach;
    }

    /// <summary>The wall takes the speed that the last step asked for: back off and look for another way.</summary>
    private void NoticeWalls(float delta)
    {
        var real = _body.Velocity.Length;
        // Counts time below 30% of the wanted speed, which is 1.95 at full speed. One faster step,
        // or reversing, starts the count anew.
        _stuckFor = real < MathF.Abs(_speed) * 0.3f && _reverseFor <= 0f ? _stuckFor + delta : 0f;
        if (_stuckFor < 0.35f)
            return;

        _stuckFor = 0f;
        _reverseFor = 0.8f;
        PickGoal();
    }

    private void AimAt(Vector3 point, float delta)
    {
        var way = point - View.Turret.Position;
        var wanted = Quaternion.Euler(0f, MathF.Atan2(way.x, way.z) * Vector2.Rad2Deg, 0f);
        View.Turret.Rotation = Quaternion.Lerp(View.Turret.Rotation, wanted, 6f * delta);
    }

    private void Fire()
    {
        // Five rounds, 0.1 seconds apart, then a longer pause when the count is back at 0.
        _shotsInBurst = (_shotsInBurst + 1) % 5;
        _toNextShot = _shotsInBurst == 0 ? _chance.Next(0.2f, 0.45f) : 0.1f;
        var muzzle = View.Gun.TransformPoint(View.Model.Muzzles[0]);
        Battle.Effects.Muzzle.Show(muzzle, View.Turret.Rotation);
        for (var i = 0; i < ShotsAtOnce; i++)
        {
            // Fans the shots out by 5 degrees: three go at -5, 0 and 5, a single one straight on,
            // with up to 3 degrees of chance added.
            var spread = Quaternion.Euler(0f, _chance.Next(-3f, 3f) + (i - (ShotsAtOnce - 1) * 0.5f) * 5f, 0f);
            // When no shot is ready, this one is dropped, though the muzzle flash has been shown.
            Battle.TakeShot()?.Fire(new Vector3(muzzle.x, 1.1f, muzzle.z), spread * View.Turret.Forward, ShotLight);
        }
    }
}
