/*
 * Builds a hit flash from the container's renderers on creation, plays it on the behaviour's hit
 * events and disposes of it on destruction.
 */
using Grimtread.Client.Battle.Characters;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Grimtread.Client.Battle.MapObjects.Structures;

/// <summary>Tints a container's underlay by side and flashes the container when it is hit.</summary>
public sealed class ContainerVisual : ContainerPart
{
    public Renderer Underlay = null!;
    public List<Renderer> AnimatedObjects = [];

    private HitFlash? _hitFlash;

    protected override void OnCreated()
    {
        _hitFlash = StructureLook.CreateHitFlash(AnimatedObjects);
        // The tint reads the character's team, so it waits for OnSetup.
        Behaviour.OnSetup += () => StructureLook.TintUnderlay(Underlay, Behaviour);
        Behaviour.OnHit += OnHit;
        Behaviour.OnHitCollision += OnHit;
    }

    protected override void OnDestroyed() => _hitFlash?.Dispose();

    private void OnHit(int damage, Vector2 direction)
    {
        // A hit that does no damage causes no flash.
        if (damage != 0)
            _hitFlash!.Play();
    }
}
