using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>What clients are told about one simulated object: its id, and of the rest only what changed.</summary>
public abstract class InfoParam : ParamsCollection
{
    /// <summary>This must not get lost. Not sent itself: it decides how the whole event travels.</summary>
    public bool NeedReliable { get; set; }

    public override void Cleanup()
    {
        NeedReliable = false;
        base.Cleanup();
    }
}
