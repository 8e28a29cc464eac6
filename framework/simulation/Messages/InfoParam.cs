using System.Collections.Concurrent;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>A delta update of one simulated object: its ID and the fields that changed.</summary>
public abstract class InfoParam : ParamsCollection
{
    /// <summary>Whether this update needs reliable delivery. Not serialized: it selects how the containing event is sent.</summary>
    public bool NeedReliable { get; set; }

    /// <summary>The server's queue that this info returns to, or null (see <see cref="InfoPool"/>).</summary>
    internal ConcurrentQueue<InfoParam>? Origin { get; init; }

    public override void Release()
    {
        if (Origin == null)
        {
            base.Release();
            return;
        }

        Cleanup();
        Origin.Enqueue(this);
    }

    public override void Cleanup()
    {
        NeedReliable = false;
        base.Cleanup();
    }
}
