/*
 * Activate puts the tracks back in place, and Deactivate sinks them for a moment before
 * AutoDestroyable disposes of the view.
 */
using System.Collections;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>The thrown tracks that lie beside a knocked-out vehicle.</summary>
public sealed class KnockOutStrikeDestroyedTracks : Explosion
{
    private const float HideSeconds = 0.4f;

    public Transform Tracks = null!;

    public void Activate()
    {
        // A sink still running would go on lowering the tracks and then destroy the view while it
        // is in use.
        StopAllRoutines();
        Tracks.LocalPosition = Vector3.Zero;
    }

    public void Deactivate()
    {
        if (IsOn)
            StartRoutine(Sink());
        else
            Get<AutoDestroyable>()?.ProcessDestroy();
    }

    private IEnumerator Sink()
    {
        for (var time = 0f; time < HideSeconds; time += FrameTime.Delta)
        {
            // Elapsed time serves as depth, at one unit per second, so the tracks end about 0.4
            // units down.
            Tracks.LocalPosition = Vector3.Up * -time;
            yield return null;
        }

        Get<AutoDestroyable>()?.ProcessDestroy();
    }
}
