using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.Tests;

public class FramingTests
{
    private readonly BinaryCacheWriter _writer = new(NetworkConfig.MessageMaxSize);

    public FramingTests() => NetworkOperationFactory.Init(typeof(FramingTests).Assembly);

    [Fact]
    public void ARequestAndItsRefusalHaveTheirBytes()
    {
        var request = new CountRequest { TemporaryIdentifier = 1, OperationCounter = 1 };
        request.Count.Value = 7;
        Assert.Equal("09 00 00 00 48 64 01 00 01 07 00 00 00", BytesOf(request));

        request.TemporaryIdentifier = 7;
        var response = NetworkOperationFactory.CreateResponse(request)!;
        response.ErrorCode = ErrorCode.NoHandlerForOperationCode;
        response.OperationCounter = 5;
        Assert.Equal("07 00 00 00 39 64 05 00 01 07 02", BytesOf(response));
    }

    private string BytesOf(INetworkOperation operation)
    {
        _writer.Reset();
        Assert.True(NetworkOperationFactory.Serialize(_writer, operation));
        return BitConverter.ToString(_writer.Data!).Replace('-', ' ');
    }
}
