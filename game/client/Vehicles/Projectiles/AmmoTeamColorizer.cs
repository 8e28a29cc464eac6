using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Simulation.Client;
using Vek.Toolkit.Effects;

namespace Grimtread.Client.Vehicles.Projectiles;

/// <summary>Colours a shot by its shooter: the player, an ally or an enemy.</summary>
public sealed class AmmoTeamColorizer : Component
{
    public enum TeamType
    {
        Hero = 0,
        Ally = 1,
        Enemy = 2,
    }

    /// <summary>The colours, indexed by <see cref="TeamType"/>.</summary>
    public Color[] Colors = [];

    /// <summary>Meshes and trails whose material takes the colour.</summary>
    public Renderer[] Renderers = [];

    /// <summary>Particle systems that take the colour as their start colour.</summary>
    public ParticleSystem[] Particles = [];

    public void Setup(ICharacterBehaviour owner)
    {
        Setup(owner.IsHeroOwner ? TeamType.Hero : owner.IsAlly() ? TeamType.Ally : TeamType.Enemy);
        foreach (var renderer in Renderers)
            (renderer as TrailRenderer)?.Clear(); // a pooled trail would streak from where it ended last
    }

    public void Setup(TeamType team)
    {
        foreach (var renderer in Renderers)
            renderer.Material!.Color = Colors[(int)team];

        foreach (var particles in Particles)
            particles.SetMainColor(Colors[(int)team]);
    }

    protected override void OnCreated() => Setup(TeamType.Ally);
}
