using System.Collections;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Engine.Routines;

namespace Grimtread.Client.Vehicles.Projectiles;

/// <summary>Keeps an explosion's trigger on for the moment of the blast only, not while its smoke clears.</summary>
public sealed class ExplosionTrigger : Component
{
    private const float BlastSeconds = 0.15f;

    public Collider Collider = null!;

    protected override void OnEnabled() => StartRoutine(Blast());

    private IEnumerator Blast()
    {
        Collider.IsEnabled = true;
        yield return Wait.Seconds(BlastSeconds);
        Collider.IsEnabled = false;
    }
}
