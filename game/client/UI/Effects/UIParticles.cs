using Grimtread.Client.UI.Widgets;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.UI;

namespace Grimtread.Client.UI.Effects;

/// <summary>The particle effects and glows with which screens mark and celebrate rewards.</summary>
public static class UIParticles
{
    private static readonly Color Spark = Color.Hex("#FFF3C4");
    private static readonly Color Mote = Color.Hex("#FFE3B0");

    /// <summary>Glints that twinkle over an area for as long as their object is active.</summary>
    public static ParticleSystem Sparkles(Transform parent, float width, float height, float rate = 7f) => Add(parent, new ParticleSystem
    {
        Rate = rate, StartLifetime = new(0.5f, 0.9f), StartSize = new(14f, 34f), StartSpeed = new(5f, 25f), EndSize = 0f, Spin = 60f,
        Emitter = new Emitter { Scale = new Vector3(width, height, 0f), Angle = 90f },
    });

    /// <summary>Glints that fly apart on each <see cref="ParticleSystem.Play"/>.</summary>
    public static ParticleSystem Burst(Transform parent, float radius) => Add(parent, new ParticleSystem
    {
        PlaysAtOnce = false, Burst = 26, Duration = 0.1f, StartLifetime = new(0.5f, 0.9f), StartSize = new(24f, 54f),
        StartSpeed = new(radius * 1.5f, radius * 4f), Drag = 2.5f, EndSize = 0f, Spin = 180f, Emitter = new Emitter { Angle = 90f },
    });

    /// <summary>Scraps of paper that burst from a line and flutter down on each <see cref="ParticleSystem.Play"/>.</summary>
    public static ParticleSystem Confetti(Transform parent, Color color, float width) => Add(parent, new ParticleSystem
    {
        PlaysAtOnce = false, Burst = 24, Rate = 10f, Duration = 1.5f, StartLifetime = new(2.5f, 4.5f), StartSize = new(16f, 30f),
        StartSpeed = new(400f, 1500f), Drag = 1.6f, Gravity = 510f, Spin = new(-420f, 420f), StartColor = color,
        ColorOverLifetime = new Gradient((0f, Color.White), (0.8f, Color.White), (1f, Color.White.WithAlpha(0f))),
        Emitter = new Emitter { Scale = new Vector3(width, 40f, 0f), Angle = 90f },
    }, "confetti");

    /// <summary>Motes that drift through the middle of the screen.</summary>
    public static void Dust(Transform parent) =>
        Add(parent, new ParticleSystem
        {
            Rate = 10f,
            StartLifetime = new(4f, 7f),
            StartSize = new(3f, 7f),
            StartSpeed = new(4f, 20f),
            ColorOverLifetime = new Gradient((0f, Mote.WithAlpha(0f)), (0.3f, Mote.WithAlpha(0.35f)), (1f, Mote.WithAlpha(0f))),
            Emitter = new Emitter { Scale = new Vector3(1500f, 800f, 0f), Angle = 90f },
        }, "dot");

    /// <summary>Slowly turning rays behind a reward.</summary>
    public static Image Rays(Transform parent, Color color, float size)
    {
        var rays = UIKit.Decor(parent, "rays").Tinted(color).At(Alignment.Center, 0f, 0f, size, size);
        rays.Object.Add(new LoadingWidget { Sprite = rays, Animation = LoadingWidget.AnimationType.Rotate, Time = 24f });
        return rays;
    }

    private static ParticleSystem Add(Transform parent, ParticleSystem system, string sprite = "glint")
    {
        var holder = UIFactory.Box(parent, "particles").Object;
        holder.Add(system);
        holder.Add(new CanvasParticles { Sprite = Sprite.Load(sprite), Color = Spark });
        return system;
    }
}
