using Vek.Core.Time;

namespace Vek.Network.TransmitProtocol;

/// <summary>Serializes the sender's local time at the moment of writing. Always present, with nothing to set.</summary>
public sealed class TimestampParam(bool isOptional = false) : BaseParam(isOptional)
{
    private long? _received;

    /// <summary>
    /// The sender's local timestamp in milliseconds. For an in-process message, which is never serialized, it is the current time.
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
