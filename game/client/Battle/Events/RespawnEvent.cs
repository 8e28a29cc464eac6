using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>The respawn window was shown or hidden.</summary>
public sealed class RespawnEvent(bool isOnRespawn) : Event
{
    public bool IsOnRespawn => isOnRespawn;
}
