using System.Collections.Concurrent;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>What clients are told about one simulated object: its id, and of the rest only what changed.</summary>
public abstract class InfoParam : ParamsCollection
{
    /// <summary>This must not get lost. Not sent itself: it decides how the whole event travels.</summary>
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
