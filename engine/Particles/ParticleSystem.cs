using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Meshes;

namespace Vek.Engine.Particles;

/// <summary>
/// Emits and renders particles: dust, smoke, sparks, fire. They are simulated in world space, so a moving emitter leaves them behind. All
/// values can be changed while it plays. On a canvas they are drawn over the UI, in canvas units.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    private static readonly SeededRandom Chance = new(71);
    private static readonly Vertex[] Corners = new Vertex[4 * MaxParticles];

    private const int MaxParticles = 512;

    private Particle[] _particles = [];
    private int _count;
    private float _toEmit;
    private float _playedFor;
    private bool _isEmitting;
    private (Vector3 Middle, float Scale)? _canvas;
    private Mesh? _mesh;
    private Bounds _bounds;

    /// <summary>Whether it starts playing when enabled.</summary>
    public bool PlaysAtOnce { get; set; } = true;

    /// <summary>Particles emitted per second.</summary>
    public float Rate { get; set; }

    /// <summary>Particles emitted at once when playing starts.</summary>
    public int Burst { get; set; }

    /// <summary>Seconds of emission after starting; infinity emits until stopped.</summary>
    public float Duration { get; set; } = float.PositiveInfinity;

    public Emitter Emitter { get; set; } = new();

    public Range StartLifetime { get; set; } = 1f;

    public Range StartSpeed { get; set; } = 1f;

    public Range StartSize { get; set; } = 0.3f;

    /// <summary>Tint of the particles emitted from now on.</summary>
    public Color StartColor { get; set; } = Color.White;

    public Gradient ColorOverLifetime { get; set; } = Gradient.White;

    /// <summary>A particle's size at the end of its life, as a multiple of its start size.</summary>
    public float EndSize { get; set; } = 1f;

    /// <summary>Downward acceleration in units per second squared; negative values make particles rise.</summary>
    public float Gravity { get; set; }

    /// <summary>Fraction of the speed lost per second.</summary>
    public float Drag { get; set; }

    /// <summary>
    /// Rotation speed in degrees per second, in a random direction. Spinning particles start at a random angle, others upright.
    /// </summary>
    public Range Spin { get; set; } = 0f;

    /// <summary>
    /// Takes a new particle's position and direction and returns how far it can fly before an obstacle stops it. Null for no obstacles.
    /// </summary>
    public Func<Vector3, Vector3, float>? FreeDistance { get; set; }

    public ParticleLook Look { get; set; }

    /// <summary>For <see cref="ParticleLook.Stretched"/>: a particle's length, in seconds of travel.</summary>
    public float Stretch { get; set; } = 0.05f;

    /// <summary>Whether it is emitting or still has live particles.</summary>
    public bool IsPlaying => _isEmitting || _count > 0;

    public bool IsEmitting => _isEmitting;

    public int ParticleCount => _count;

    public override Bounds Bounds => _count == 0 ? new Bounds(Transform.Position, Vector3.Zero) : _bounds;

    /// <summary>Restarts emission; existing particles live on.</summary>
    public void Play()
    {
        _isEmitting = true;
        _playedFor = 0f;
        _toEmit = 0f;
        Emit(Burst);
    }

    /// <summary>Stops emitting; existing particles live on.</summary>
    public void Stop() => _isEmitting = false;

    /// <summary>Stops emitting and removes all particles.</summary>
    public void StopAndClear()
    {
        _isEmitting = false;
        _count = 0;
    }

    /// <summary>Emits particles immediately, whether or not the system is playing.</summary>
    public void Emit(int count)
    {
        count = Math.Min(count, MaxParticles - _count);
        if (_count + count > _particles.Length)
            Array.Resize(ref _particles, Math.Min(MaxParticles, Math.Max(16, (_count + count) * 2)));

        var rotation = Transform.Rotation;
        var scale = Transform.Scale;
        for (var i = 0; i < count; i++)
        {
            var (start, direction) = Emitter.Pick(Chance);
            (start, direction) = (Transform.TransformPoint(start), rotation * direction);
            _particles[_count++] = new Particle
            {
                Position = start,
                Velocity = direction * (StartSpeed.Pick(Chance.Next()) * scale.x),
                FreeDistance = FreeDistance?.Invoke(start, direction) ?? float.PositiveInfinity,
                Color = StartColor,
                Size = StartSize.Pick(Chance.Next()) * scale.x,
                Lifetime = MathF.Max(0.01f, StartLifetime.Pick(Chance.Next())),
                Angle = Spin == default ? 0f : Chance.Next() * MathF.Tau,
                Spin = Spin.Pick(Chance.Next()) * Vector2.Deg2Rad * (Chance.Next(2) * 2 - 1),
            };
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (PlaysAtOnce)
            Play();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        StopAndClear();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _mesh?.Destroy();
    }

    protected override void OnLateUpdate()
    {
        var delta = FrameTime.Delta;
        if (_isEmitting)
            Emit(delta);

        if (_count > 0)
            Move(delta);
    }

    /// <summary>The live particles, oldest first.</summary>
    internal ReadOnlySpan<Particle> Flying => _particles.AsSpan(0, _count);

    /// <summary>The colour and size that a particle has at its age.</summary>
    internal (Color Color, float Size) LookOf(in Particle particle)
    {
        var age = particle.Age / particle.Lifetime;
        return (particle.Color * ColorOverLifetime.At(age), particle.Size * (1f + (EndSize - 1f) * age));
    }

    /// <summary>Sets the middle and the scale of the canvas in pixels. When they change, the live particles keep their places on it.</summary>
    internal void FollowCanvas(Vector3 middle, float scale)
    {
        if (_canvas is { } old && old != (middle, scale))
        {
            var factor = scale / old.Scale;
            foreach (ref var particle in _particles.AsSpan(0, _count))
            {
                particle.Position = middle + (particle.Position - old.Middle) * factor;
                particle.Velocity *= factor;
                particle.Size *= factor;
            }
        }

        _canvas = (middle, scale);
    }

    internal override void Collect(DrawList list)
    {
        if (_count == 0 || DrawnMaterial is not { IsDestroyed: false } material || !list.IsInView(_bounds))
            return;

        _mesh ??= new Mesh(Object.Name);
        WriteCorners(list.View);
        _mesh.Fill(Corners.AsSpan(0, _count * 4), QuadIndices.For(_count));
        list.Add(_mesh, material, WorldMatrix.Identity, SortingOrder);
    }

    private void Emit(float delta)
    {
        _playedFor += delta;
        _toEmit += Rate * delta;
        var whole = (int)_toEmit;
        _toEmit -= whole;
        Emit(whole);
        if (_playedFor >= Duration)
            _isEmitting = false;
    }

    private void Move(float delta)
    {
        var slower = MathF.Max(0f, 1f - Drag * delta);
        var fall = Gravity * delta * (_canvas?.Scale ?? 1f);
        var (min, max) = (Vector3.One * float.MaxValue, Vector3.One * float.MinValue);
        var kept = 0;
        for (var i = 0; i < _count; i++)
        {
            var particle = _particles[i];
            particle.Age += delta;
            if (particle.Age >= particle.Lifetime)
                continue;

            particle.Velocity = new Vector3(
                particle.Velocity.x * slower, particle.Velocity.y * slower - fall, particle.Velocity.z * slower);
            if (FreeDistance != null && (particle.FreeDistance -= particle.Velocity.Length * delta) <= 0f)
                particle.Velocity = Vector3.Up * particle.Velocity.y;

            particle.Position += particle.Velocity * delta;
            particle.Angle += particle.Spin * delta;
            _particles[kept++] = particle; // keeps the order of age: the newest lies on top
            var reach = particle.Size * MathF.Max(1f, EndSize);
            var at = particle.Position;
            min = new Vector3(MathF.Min(min.x, at.x - reach), MathF.Min(min.y, at.y - reach), MathF.Min(min.z, at.z - reach));
            max = new Vector3(MathF.Max(max.x, at.x + reach), MathF.Max(max.y, at.y + reach), MathF.Max(max.z, at.z + reach));
        }

        _count = kept;
        if (kept > 0)
            _bounds = Bounds.Between(min, max);
    }

    private void WriteCorners(in DrawnView view)
    {
        for (var i = 0; i < _count; i++)
        {
            ref readonly var particle = ref _particles[i];
            var (color, size) = LookOf(particle);
            var (across, along) = Axes(particle, size * 0.5f, view);
            var at = particle.Position;
            Corners[i * 4] = new Vertex(at - across - along, Vector3.Up, color, new Vector2(-1f, -1f));
            Corners[i * 4 + 1] = new Vertex(at - across + along, Vector3.Up, color, new Vector2(-1f, 1f));
            Corners[i * 4 + 2] = new Vertex(at + across + along, Vector3.Up, color, new Vector2(1f, 1f));
            Corners[i * 4 + 3] = new Vertex(at + across - along, Vector3.Up, color, new Vector2(1f, -1f));
        }
    }

    private (Vector3 Across, Vector3 Along) Axes(in Particle particle, float half, in DrawnView view)
    {
        if (Look == ParticleLook.Stretched)
        {
            var flight = particle.Velocity * (Stretch * 0.5f);
            var across = Vector3.Cross(flight, view.Eye - particle.Position).Normalized * half;
            return (across, flight + flight.Normalized * half);
        }

        var (sin, cos) = MathF.SinCos(particle.Angle);
        var (right, up) = Look == ParticleLook.Lying ? (Vector3.Right, Vector3.Forward) : (view.Right, view.Up);
        return ((right * cos + up * sin) * half, (up * cos - right * sin) * half);
    }
}
