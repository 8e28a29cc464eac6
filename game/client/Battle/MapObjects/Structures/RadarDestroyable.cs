/*
 * Turns the dish every frame, tints the underlay once the behaviour is set up, and flashes the
 * renderers on a hit. The flash is made on creation and disposed of on destruction.
 */
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.MapObjects.Destroyables;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.MapObjects.Structures;

/// <summary>A radar's look: its turning dish, its side's underlay and the flash when it is hit.</summary>
public sealed class RadarDestroyable : RadarPart
{
    private const float DegreesPerSecond = 50;

    public Transform RotatingPart = null!;
    public Debris? DebrisPart;
    public Renderer Underlay = null!;
    public List<Renderer> AnimatedObjects = [];

    private HitFlash? _hitFlash;

    /// <summary>
    /// Needs OnCreated to have run, as the flash is made there.
    /// </summary>
    public void OnHit() => _hitFlash!.Play();

    protected override void OnCreated()
    {
        _hitFlash = StructureLook.CreateHitFlash(AnimatedObjects);
        Behaviour.OnSetup += () => StructureLook.TintUnderlay(Underlay, Behaviour);
        // The damage is ignored, so a hit of 0 flashes too, unlike on a container.
        Behaviour.OnHit += (_, _) => OnHit();
    }

    /// <summary>
    /// The angle is computed from the clock, not added up: at 50 degrees a second a full turn takes
    /// 7.2 seconds.
    /// </summary>
    protected override void OnUpdate() =>
        RotatingPart.LocalRotation = Quaternion.Euler(0, 360 * FrameTime.Cycle(DegreesPerSecond / 360), 0);

    protected override void OnDestroyed() => _hitFlash?.Dispose();
}
