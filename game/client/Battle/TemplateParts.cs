using Grimtread.Client.Platform.Audio;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Sound;

namespace Grimtread.Client.Battle;

/// <summary>Building blocks of the battle's object templates.</summary>
internal static class TemplateParts
{
    private static readonly Gradient FadeOut = new((0f, Color.White), (0.6f, Color.White), (1f, Color.White.WithAlpha(0)));
    private static readonly Material Puff = new("puff");

    public static Transform Node(Transform parent, string name) => new SceneObject(name, parent).Transform;

    public static MeshRenderer Model(Transform parent, Mesh mesh, Material material) =>
        new SceneObject(mesh.Name, parent).Add(new MeshRenderer { Mesh = mesh, SharedMaterial = material });

    /// <summary>Adds a round mark on the ground, drawn by the given shader.</summary>
    public static MeshRenderer Mark(Transform parent, Material material, float diameter)
    {
        var mark = Model(parent, GroundShapes.Square, material);
        mark.Transform.LocalScale = Vector3.One * diameter;
        return mark;
    }

    /// <summary>Adds motes that rise from a patch of ground: a burst, or a steady stream per second.</summary>
    public static ParticleSystem Motes(Transform parent, Color color, float width, int burst = 0, float rate = 0) =>
        new SceneObject("motes", parent).Add(new ParticleSystem
        {
            Burst = burst, Rate = rate, Duration = rate > 0 ? float.PositiveInfinity : 0, StartSize = new(0.18f, 0.38f), EndSize = 0.4f,
            StartSpeed = new(0.2f, 1), Gravity = -7, StartLifetime = new(0.5f, 0.9f), StartColor = color, ColorOverLifetime = FadeOut,
            Emitter = new Emitter { Scale = new Vector3(width, 0.2f, width), Position = new Vector3(0, 0.6f, 0), Angle = 180 },
            SharedMaterial = Puff,
        });

    /// <summary>Adds a sound source that the end of the round mutes.</summary>
    public static AudioSource Sound(SceneObject owner, AudioSourceType type, bool isPositional)
    {
        var source = owner.Add(new AudioSource { IsPositional = isPositional });
        owner.Add(new AudioSourceBehaviour { Type = type, AudioSource = source });
        return source;
    }
}
