using Vek.Core.Geometry;
using Vek.Engine.Particles;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>
/// Shows the particles of the system beside it among the interface. They fly in pixels, as all places on the canvas are; speeds and sizes
/// are canvas units. The system needs no material.
/// </summary>
public sealed class CanvasParticles : Graphic
{
    private ParticleSystem? _system;

    public CanvasParticles() => CatchesPointer = false;

    /// <summary>One particle; its width is the particle's size.</summary>
    public Sprite? Sprite { get; set; }

    internal override void Paint(Painter painter)
    {
        _system ??= Get<ParticleSystem>();
        if (_system == null || Sprite == null)
            return;

        foreach (ref readonly var particle in _system.Flying)
        {
            var (color, size) = _system.LookOf(particle);
            painter.Speck(Sprite, new Vector2(particle.Position.x, particle.Position.y), size, particle.Angle, color * Color);
        }
    }
}
