using Vek.Core.Time;

namespace Vek.Network.TransmitProtocol;

/// <summary>Tells the receiver the sender's local time at the moment of sending. Always present; there is nothing to set.</summary>
public sealed class TimestampParam(bool isOptional = false) : BaseParam(isOptional)
{
    private long _value;

    /// <summary>What was received, in the sender's local milliseconds.</summary>
    public long Value => _value;

    public override bool IsInitialized
    {
        get => true;
        set { }
    }

    public override void Write(IWriter writer) => writer.Write(TimeInfo.LocalTimestamp);

    public override void Read(IReader reader) => reader.Read(ref _value);

    public override void Cleanup()
    {
    }
}
