using Vek.Core.Pools;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>A delta update of one simulated object: its ID and the fields that changed.</summary>
public abstract class InfoParam : ParamsCollection
{
    /// <summary>Whether this update needs reliable delivery. Not serialized: it selects how the containing event is sent.</summary>
    public bool NeedReliable { get; set; }

    public override bool IsPoolElement
    {
        get => Origin != null || base.IsPoolElement;
        set => base.IsPoolElement = value;
    }

    /// <summary>The server's pool that this info returns to, or null (see <see cref="InfoPool"/>).</summary>
    internal ObjectPool<InfoParam>? Origin { get; init; }

    public override void Release()
    {
        if (Origin == null)
        {
            base.Release();
            return;
        }

        Cleanup();
        Origin.Release(this);
    }

    public override void Cleanup()
    {
        NeedReliable = false;
        base.Cleanup();
    }
}
