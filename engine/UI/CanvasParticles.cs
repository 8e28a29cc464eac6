using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Particles;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>
/// Renders the particle system on the same object as part of the UI. Positions are in pixels, speeds and sizes in canvas units. The system
/// needs no material.
/// </summary>
public sealed class CanvasParticles : Graphic
{
    private ParticleSystem? _system;

    public CanvasParticles() => CatchesPointer = false;

    /// <summary>The sprite of one particle, scaled to the particle's size.</summary>
    public Sprite? Sprite { get; set; }

    internal override void Paint(Painter painter)
    {
        _system ??= Get<ParticleSystem>();
        if (_system == null || Sprite == null)
            return;

        _system.FollowCanvas(new Vector3(DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight, 0f) * 0.5f, painter.CanvasScale);
        foreach (ref readonly var particle in _system.Flying)
        {
            var (color, size) = _system.LookOf(particle);
            painter.ParticleSprite(Sprite, new Vector2(particle.Position.x, particle.Position.y), size, particle.Angle, color * Color);
        }
    }
}
