using Vek.Core.Events;

namespace Vek.Toolkit.Battle;

/// <summary>The view of a bullet came, was set up, or went.</summary>
public sealed class AmmoBehaviourEvent(AmmoBehaviourEvent.ObjectStatus status, BulletBehaviour ammo) : Event
{
    public enum ObjectStatus
    {
        Enabled = 0,
        Disabled = 1,
        Setted = 2,
    }

    public ObjectStatus Status => status;

    public BulletBehaviour Ammo => ammo;
}
