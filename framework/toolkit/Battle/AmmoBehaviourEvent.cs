using Vek.Core.Events;

namespace Vek.Toolkit.Battle;

/// <summary>Raised when a bullet view is enabled, set up or disabled.</summary>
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
