/*
 * Collects the pieces of one poster and turns them into a lit scene. Show calls the poster's stage
 * method, which calls back into Vehicle, Prop, Blast, Flames and Fire; props gather in one mesh,
 * while vehicles become objects and also leave a copy for the shadows. After that Show scatters
 * stones and plants, bakes the shade and paints the ground. Noise and random numbers start from
 * the sky's seed, so a poster comes out the same each time.
 */
using Grimtread.Client.Art;
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Props;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Gallery.Posters;

/// <summary>The ground of a poster, on which its vehicles, props and effects are placed and then lit together.</summary>
internal sealed class PosterSet(Poster poster)
{
    /// <summary>
    /// Counted back from the screenshot at 0.9 seconds: muzzle flashes start at 0.875 and
    /// explosions at 0.63, which gives the larger fireball time to grow.
    /// </summary>
    private const float MuzzleFlashDelay = PosterScene.Moment - 0.025f;
    private const float BlastDelay = PosterScene.Moment - 0.27f;

    /// <summary>
    /// The ground in x and z, from -34 to 34 across and from -10 to 52 in depth.
    /// </summary>
    private static readonly Rect Area = new(-34f, -10f, 68f, 62f);
    private static readonly Vector3 SunDirection = new Vector3(-0.72f, 0.56f, -0.3f).Normalized;

    private readonly Transform _root = new SceneObject("set").Transform;
    private readonly MeshBuilder _props = new();
    /// <summary>
    /// Copies of the vehicles for the shade baker only; this mesh is not drawn, because the views
    /// show the vehicles themselves.
    /// </summary>
    private readonly MeshBuilder _vehicles = new();
    /// <summary>
    /// One entry for each vehicle, from which GroundAt draws the tracks behind it.
    /// </summary>
    private readonly List<(Vector2 Position, Vector2 Forward, float Width)> _trails = [];
    private readonly SeededRandom _random = new(poster.Sky.Seed);
    private readonly TiledNoise _noise = new(poster.Sky.Seed);

    public VehicleView Vehicle(VehicleConfig.Identifier vehicle, Texture skin, float x, float z, float yaw, float turretYaw = 0f)
    {
        var model = VehicleModels.Get(vehicle);
        var view = VehicleView.Create(model, skin, _root);
        var (position, rotation) = (new Vector3(x, 0f, z), Quaternion.Euler(0f, yaw, 0f));
        view.Transform.SetPositionAndRotation(position, rotation);
        view.Turret.LocalRotation = Quaternion.Euler(0f, turretYaw, 0f);
        // Within this scope the mesh builder works at the vehicle's place, so the copy matches the
        // view set up above.
        using (_vehicles.At(position, rotation))
        {
            model.AddBody(_vehicles);
            model.AddTracks(_vehicles);
        }

        _trails.Add((new Vector2(x, z), view.Transform.Forward.ToVector2(), model.Size.x));
        // Dust takes a colour halfway between soil and horizon and is placed behind the vehicle,
        // at 0.85 of its length.
        var dust = Particles.Haze(14, 2f, 2.4f, 1.6f, Color.Lerp(poster.Soil, poster.Sky.Horizon, 0.5f).WithAlpha(0.6f));
        view.Transform.AddParticles("dust", dust).Placed(new Vector3(0f, 0.7f, -model.Size.y * 0.85f)).PlayingOnEnable();
        return view;
    }

    /// <summary>
    /// The effects hang on the gun, so they follow the turret's turn. They start 0.3 in front of
    /// the first muzzle.
    /// </summary>
    public static void Fire(VehicleView view) => view.Gun
        .AddParticles("shot", Particles.Flash(1.6f, 0.2f), Particles.Blaze(12, 0.8f, 20f), Particles.Fireball(5, 0.9f, 0.2f))
        .Placed(view.Model.Muzzles[0] + Vector3.Forward * 0.3f).PlayingOnEnable(MuzzleFlashDelay);

    /// <summary>
    /// The smoke starts at once and the fire only after the delay, so smoke already hangs in the
    /// air when the blast appears.
    /// </summary>
    public void Blast(float x, float z, float size)
    {
        var position = new Vector3(x, size * 0.15f, z);
        _root.AddParticles("smoke", Particles.Smoke(12, size, 2.4f)).Placed(position).PlayingOnEnable();
        _root.AddParticles(
                "blast", Particles.Fireball(22, size, 0.95f), Particles.Sparks(40, size * 3.6f, 0.09f), Particles.Debris(18, size * 3.2f))
            .Placed(position).PlayingOnEnable(BlastDelay);
    }

    public void Flames(float x, float z, float size) =>
        _root.AddParticles("flames", Particles.Flames(12f, size, size * 2f, 0.9f).Emitting(14f, new Vector3(size, size, 0f)))
            .Placed(new Vector3(x, 0.3f, z), pitch: -90f).PlayingOnEnable();

    /// <summary>
    /// The callback runs at once, inside a scope that moves and turns the shared mesh, so it builds
    /// around its own origin.
    /// </summary>
    public void Prop(float x, float z, float yaw, Action<MeshBuilder> build)
    {
        using (_props.At(new Vector3(x, 0f, z), Quaternion.Euler(0f, yaw, 0f)))
            build(_props);
    }

    public void Show()
    {
        var light = SceneLight.Current = new SceneLight { SunDirection = SunDirection, Sun = poster.Sunlight, Sky = poster.Skylight };
        var backdrop = new MeshBuilder();
        poster.Sky.AddTo(backdrop);
        // Must come before everything that reads the meshes or the trails; whatever is added after
        // the baker has run would be missing from the shade.
        poster.Stage(this);
        Scatter();
        var shade = new ShadeBaker(_props, _vehicles);
        // The props are lit before they are built into a mesh, so their material can show the
        // light as it was baked.
        shade.Light(_props, light);
        var ground = new GroundTexture(Area, shade, light);
        _root.AddMesh("props", _props.Build("props"), new Material("baked"));
        // Paint asks GroundAt for the colour of each point, with the trails complete by now.
        _root.AddMesh(
            "ground", ground.BuildMesh("ground"), new Material("ground") { MainTexture = ground.Paint("ground", 0.025f, GroundAt) });
        _root.AddMesh("backdrop", backdrop.Build("backdrop"), new Material("layer") { Queue = 2200 });
        // The haze has a higher queue than the backdrop, so that it is laid over it.
        _root.AddMesh("haze", BuildHaze(), new Material("layer") { Queue = 2300 });
    }

    /// <summary>Curtains of dust, one behind the other, which fade whatever stands far away.</summary>
    private Mesh BuildHaze()
    {
        var mesh = new MeshBuilder();
        var (dense, clear) = (poster.Sky.Horizon.WithAlpha(0.06f), poster.Sky.Horizon.WithAlpha(0f));
        // Goes from back to front, z = 52 down to 10, for 15 curtains. A vehicle at z = 30 has 7
        // of them in front of it, one at z = 5 has none. Each fades from the ground to nothing at
        // height 4.
        for (var z = Area.maxY; z > 8f; z -= 3f)
            mesh.Quad(Corner(-60f, -1f, z, dense), Corner(-60f, 4f, z, clear), Corner(60f, 4f, z, clear), Corner(60f, -1f, z, dense));
        return mesh.Build("haze");

        static Vertex Corner(float x, float y, float z, Color color) => new(new Vector3(x, y, z), Vector3.Up, color);
    }

    /// <summary>
    /// Strews small stones and tufts around the actors and larger rocks behind them. The order of
    /// random draws decides the layout, so an extra draw shifts everything after it.
    /// </summary>
    private void Scatter()
    {
        for (var i = 0; i < 620; i++)
        {
            var (x, z, seed) = (_random.Next(-20f, 20f), _random.Next(-7f, 26f), i);
            var size = _random.Next(0.04f, 0.15f);
            // The same noise at the same scale decides where GroundAt shows grass, so tufts mostly
            // stand on the grassy patches.
            if (_noise.At(x * 0.25f, z * 0.25f) > 0.58f)
                Prop(x, z, 0f, mesh => PropModels.Tuft(mesh, 0.2f + size, SceneryColors.Grass, seed));
            else
                Prop(x, z, 0f, mesh => mesh.Blob(
                    Vector3.Zero, new Vector3(size, size * 0.7f, size), seed, SceneryColors.Rock, isSoft: false));
        }

        for (var i = 0; i < 26; i++)
        {
            var (x, z, seed) = (_random.Next(-32f, 32f), _random.Next(28f, 50f), i);
            Prop(x, z, i * 40f, mesh => PropModels.Rocks(mesh, _random.Next(0.6f, 1.7f), SceneryColors.Cliff, seed));
        }
    }

    /// <summary>
    /// Computes the ground's colour at a point whose y is the depth z: mottled soil first, then
    /// grass, then the tracks.
    /// </summary>
    private Color GroundAt(Vector2 point)
    {
        var grain = _noise.At(point.x * 7f, point.y * 7f);
        var color = Solids.Shade(poster.Soil, 0.8f + 0.26f * _noise.At(point.x * 0.6f + 40f, point.y * 0.6f) + 0.12f * grain);
        // Grass sets in where the sum of noise and grain passes 0.6; a sum of 0.7 mixes in (0.7 -
        // 0.6) * 7 = 0.7 of it.
        color = Color.Lerp(color, poster.Grass, (_noise.At(point.x * 0.25f, point.y * 0.25f) + grain * 0.12f - 0.6f) * 7f);
        foreach (var (position, forward, width) in _trails)
        {
            var offset = point - position;
            // Splits the offset into the distance behind the vehicle and the distance to either
            // side of its line; the absolute value covers both tracks at once.
            var (behind, aside) = (-Vector2.Dot(offset, forward), MathF.Abs(offset.x * forward.y - offset.y * forward.x));
            // For a width of 2 the tracks lie between 0.5 and 1.02 from the middle. The sine
            // alternates dark and light bars, and the darkening fades out over 14 units: a dark
            // bar 7 behind loses 0.14 instead of 0.28.
            if (behind is > 0f and < 14f && MathF.Abs(aside - width * 0.38f) < 0.26f)
                color = Solids.Shade(color, 1f - (MathF.Sin(behind * 22f) > 0f ? 0.28f : 0.14f) * (1f - behind / 14f));
        }

        return color;
    }
}
