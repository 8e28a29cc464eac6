using Vek.Core.Time;

namespace Vek.Network.TransmitProtocol;

/// <summary>Tells the receiver the sender's local time at the moment of sending. Always present; there is nothing to set.</summary>
public sealed class TimestampParam(bool isOptional = false) : BaseParam(isOptional)
{
    private long? _received;

    /// <summary>
    /// What was received, in the sender's local milliseconds. A message that never was bytes comes from this very process: its time is now.
    /// </summary>
    public long Value => _received ?? TimeInfo.LocalTimestamp;

    public override bool IsInitialized
    {
        get => true;
        set { }
    }

    public override void Write(IWriter writer) => writer.Write(TimeInfo.LocalTimestamp);

    public override void Read(IReader reader)
    {
        var value = 0L;
        reader.Read(ref value);
        _received = value;
    }

    public override void Cleanup() => _received = null;
}
