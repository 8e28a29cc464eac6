using Vek.Core.Logging;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Tests.Server;

public sealed class EchoRequest() : NetworkRequest<EchoRequest>(221)
{
    public readonly StringParam Text = new();

    /// <summary>The number of times that the response repeats the text.</summary>
    public readonly IntParam Times = new();

    public static EchoRequest Of(string text, int times = 1)
    {
        var request = new EchoRequest();
        request.Text.Value = text;
        request.Times.Value = times;
        return request;
    }
}

public sealed class EchoResponse() : NetworkResponse<EchoResponse>(221)
{
    public readonly StringParam Text = new();
}

/// <summary>Moves the peer into another context.</summary>
public sealed class MoveRequest() : NetworkRequest<MoveRequest>(222);

/// <summary>Attaches data that counts how often it is saved.</summary>
public sealed class LoginRequest() : NetworkRequest<LoginRequest>(223);

public sealed class LoginResponse() : NetworkResponse<LoginResponse>(223);

/// <summary>A request with many faults.</summary>
public sealed class FaultyRequest() : NetworkRequest<FaultyRequest>(224)
{
    public readonly ArrayParam<FaultyParam> Params = new(short.MaxValue);

    /// <summary>A parameter whose parsing costs a log line.</summary>
    public sealed class FaultyParam : BaseParam
    {
        public override void Write(IWriter writer) => writer.Write((byte)0);

        public override void Read(IReader reader)
        {
            byte value = 0;
            reader.Read(ref value);
            IsInitialized = true;
            Log.Error("test :: fault");
        }
    }
}
