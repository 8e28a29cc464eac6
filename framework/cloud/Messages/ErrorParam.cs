using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>An <see cref="Error"/> serialized as its code. An unset value means success.</summary>
public sealed class ErrorParam(bool isOptional) : BaseParam(isOptional)
{
    private byte _code;

    public ErrorParam()
        : this(false)
    {
    }

    public ErrorCode Code
    {
        set
        {
            _code = (byte)value;
            IsInitialized = true;
        }
    }

    public Error Value
    {
        get => _code == (byte)ErrorCode.None ? Error.None() : new Error((ErrorCode)_code);
        set => Code = value.Code;
    }

    public override void Write(IWriter writer) => writer.Write(_code);

    public override void Read(IReader reader)
    {
        reader.Read(ref _code);
        IsInitialized = true;
    }

    public override void Cleanup()
    {
        _code = (byte)ErrorCode.None;
        base.Cleanup();
    }
}
