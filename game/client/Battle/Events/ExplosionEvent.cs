/*
 * Passes observers the affected explosion view with its new state, so one subscription covers both
 * cases and Status tells them apart.
 */
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>An explosion view was enabled or disabled.</summary>
public sealed class ExplosionEvent(ExplosionEvent.ObjectStatus status, Explosion explosion) : Event
{
    public enum ObjectStatus
    {
        Enabled = 0,
        Disabled = 1,
    }

    public ObjectStatus Status => status;

    public Explosion Explosion => explosion;
}
