/*
 * Fixes the wire format of network and service operations and how the reader recovers from bad
 * frames. A frame is a four-byte length, which does not count itself, then a byte that joins a
 * check of the length with the kind of operation, then the operation code and the content. Frames
 * follow each other in one buffer without separators, so the length alone leads to the next one.
 * Serialize appends to a writer, and Deserialize takes one frame per call.
 */
using Vek.Network.GameServer;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;
using Vek.Testing;

namespace Vek.Network.Tests;

public class FramingTests
{
    /// <summary>
    /// Successive Serialize calls append here, which is how the tests build a batch; Reset starts
    /// over.
    /// </summary>
    private readonly BinaryCacheWriter _writer = new(NetworkConfig.MessageMaxSize);

    public FramingTests()
    {
        // The factories are static while the constructor runs for each test, so Init has to bear
        // being repeated.
        NetworkOperationFactory.Init(typeof(FramingTests).Assembly);
        ServiceOperationFactory.Init(typeof(FramingTests).Assembly);
    }

    [Fact]
    public void A_request_and_its_refusal_serialize_to_the_expected_bytes()
    {
        var request = Count(7);
        // Length 9, then 48 hex, which is 9 * 8 plus kind 0 for a request. Code 100 (64 hex),
        // counter 1 as a short, temporary identifier 1 and the count 7 follow.
        Assert.Equal("09 00 00 00 48 64 01 00 01 07 00 00 00", BytesOf(request));

        request.TemporaryIdentifier = 7;
        var response = NetworkOperationFactory.CreateResponse(request)!;
        Assert.False(response.IsHeld);
        response.ErrorCode = ErrorCode.NoHandlerForOperationCode;
        response.OperationCounter = 5;
        // 39 hex is 7 * 8 plus kind 1 for a response. After counter 5, mask 01 announces an error
        // code, which follows identifier 7 as 02; the response below has no error, so its mask is
        // 00 and it is one byte shorter.
        Assert.Equal("07 00 00 00 39 64 05 00 01 07 02", BytesOf(response));
        Assert.Equal("06 00 00 00 31 64 00 00 00 07", BytesOf(new CountResponse { TemporaryIdentifier = 7 }));
    }

    [Fact]
    public void Control_operations_serialize_to_the_expected_bytes()
    {
        // Kinds 3, 5 and 4 mark ping, handshake and encryption step: 4 * 8 + 3 is 23 hex. Code and
        // counter are still written, as zeros.
        Assert.Equal("04 00 00 00 23 00 00 00", BytesOf(new PingOperation()));
        Assert.Equal("04 00 00 00 25 00 00 00", BytesOf(new HandShakeOperation()));
        var step = new LetsEncryptOperation(LetsEncryptOperation.EncryptionStep.SecretPart, 123_456_789);
        Assert.Equal("0D 00 00 00 6C 00 00 00 01 15 CD 5B 07 00 00 00 00", BytesOf(step));
        Assert.Equal(123_456_789, Assert.IsType<LetsEncryptOperation>(Read(BytesOf(step))).Value);
    }

    [Fact]
    public void A_batch_is_read_back_frame_by_frame()
    {
        Assert.True(NetworkOperationFactory.Serialize(_writer, Count(7, counter: 1)));
        Assert.True(NetworkOperationFactory.Serialize(_writer, new PingOperation { OperationCounter = 2 }));
        Assert.True(NetworkOperationFactory.Serialize(_writer, Count(8, counter: 3)));

        var reader = new BinaryCacheReader(_writer.Data!);
        Assert.Equal(7, Assert.IsType<CountRequest>(NetworkOperationFactory.Deserialize(reader)).Count.Value);
        Assert.Equal(2, Assert.IsType<PingOperation>(NetworkOperationFactory.Deserialize(reader)).OperationCounter);
        var last = Assert.IsType<CountRequest>(NetworkOperationFactory.Deserialize(reader));
        // Counter and identifier come back too, and the ping in between has not shifted the third
        // frame.
        Assert.Equal((8, 3, 1), (last.Count.Value, last.OperationCounter, last.TemporaryIdentifier));
        Assert.True(reader.IsEndOfData);
    }

    [Theory]
    [InlineData("04 00 00 00 20 65 00 00", "Request received with operation code = 101, but no handler found for it")]
    [InlineData("05 00 00 00 2A 65 00 00 00", "Event received with operation code = 101, but no handler found for it")] // marked as ignored
    [InlineData("0A 00 00 00 50 64 01 00 01 07 00 00 00 00",
        "NetworkOperationFactory: Operation length ( 9 ) is not equal to expected length ( 10 ). "
        + "Operation type ( possible ) = RequestOperation code ( possible ) = 100")]
    public void An_unknown_frame_is_skipped(string frame, string report)
    {
        using var log = new LogCapture();
        // A good frame follows the bad one; reading it afterwards proves that the reader moved on
        // by the stated length.
        var reader = Wire.Reader(frame + BytesOf(Count(7)));
        Assert.Null(NetworkOperationFactory.Deserialize(reader));
        Assert.Equal(["[Error] " + report], log.Errors);
        Assert.IsType<CountRequest>(NetworkOperationFactory.Deserialize(reader));
    }

    [Theory]
    [InlineData("09 00 00 00 49 64 01 00 01 07 00 00 00", true)] // another kind: the length is still right
    [InlineData("09 00 00 00 50 64 01 00 01 07 00 00 00", false)] // the check does not match
    [InlineData("00 00 00 00 00 64 01 00 01 07 00 00 00", false)]
    [InlineData("03 00 00 00 18 64 01 00 01 07 00 00 00", false)]
    [InlineData("E1 FF FF FF 00 64 01 00 01 07 00 00 00", false)] // -31 would lead back to earlier frames
    [InlineData("FF FF FF 7F 38 64 01 00 01 07 00 00 00", false)]
    public void An_impossible_frame_length_stops_the_reading(string frame, bool isLengthTrue)
    {
        using var log = new LogCapture();
        var reader = Wire.Reader(frame + BytesOf(Count(7)));
        Assert.Null(NetworkOperationFactory.Deserialize(reader));
        // When the length cannot be relied on, the start of the next frame is unknown, so the
        // reader goes to the end of the data. That covers a check for 10 beside a length of 9,
        // lengths 0 and 3, which are too short for kind, code and counter, and those that are
        // negative or run past the data.
        Assert.Equal(isLengthTrue, !reader.IsEndOfData);
        Assert.Single(log.Errors);
    }

    [Fact]
    public void An_operation_that_does_not_fit_leaves_the_batch_whole()
    {
        using var log = new LogCapture();
        Assert.True(NetworkOperationFactory.Serialize(_writer, Count(7)));
        // The batch as it stands, 4 + 9 = 13 bytes, for comparison after both failures.
        var batch = Wire.Text(_writer.Written);

        var news = new NewsEvent();
        news.Text.Value = new string('x', 262_140);
        Assert.False(NetworkOperationFactory.Serialize(_writer, news));
        Assert.Equal(
            ["[Error] network operation :: NewsEvent with code 100 does not fit a message that already holds 13 bytes"], log.Errors);

        // A lone surrogate cannot be encoded, so this failure comes as an exception while the
        // event is being written; the bytes begun must be taken back as well.
        news.Text.Value = "half a pair: \uD800";
        Assert.ThrowsAny<ArgumentException>(() => NetworkOperationFactory.Serialize(_writer, news));
        Assert.Equal(batch, Wire.Text(_writer.Written));
        Assert.True(NetworkOperationFactory.Serialize(_writer, new PingOperation()));
    }

    [Fact]
    public void Service_messages_use_the_same_frames_without_a_counter()
    {
        var request = new SaveRequest { TemporaryIdentifier = 9, ResponseChannel = new PrivateChannel("p1") };
        request.UserId.Value = 7;
        Assert.True(ServiceOperationFactory.Serialize(_writer, request));
        // 58 hex is 11 * 8 plus kind 0. After code 07, mask 03 announces both the identifier 09
        // and the channel name, 02 70 31, and the user id ends the frame.
        Assert.Equal("0B 00 00 00 58 07 03 09 02 70 31 07 00 00 00", Wire.Text(_writer.Written));

        var received = Assert.IsType<SaveRequest>(ServiceOperationFactory.Deserialize(new BinaryCacheReader(_writer.Data!)));
        var response = ServiceOperationFactory.CreateResponse(received)!;
        // The response takes over the identifier, and the request's ResponseChannel becomes its
        // Channel.
        Assert.Equal((9, "p1"), (response.TemporaryIdentifier, response.Channel!.Name));

        _writer.Reset();
        Assert.True(ServiceOperationFactory.Serialize(_writer, new SavedEvent()));
        Assert.Equal("02 00 00 00 12 07", Wire.Text(_writer.Written));
    }

    private static CountRequest Count(int count, short counter = 1)
    {
        var request = new CountRequest { TemporaryIdentifier = 1, OperationCounter = counter };
        request.Count.Value = count;
        return request;
    }

    private static INetworkOperation? Read(string bytes) => NetworkOperationFactory.Deserialize(Wire.Reader(bytes));

    /// <summary>
    /// Uses a writer of its own, so a batch being built in _writer is not touched.
    /// </summary>
    private static string BytesOf(INetworkOperation operation)
    {
        var writer = new BinaryCacheWriter(NetworkConfig.MessageMaxSize);
        Assert.True(NetworkOperationFactory.Serialize(writer, operation));
        return Wire.Text(writer.Written);
    }
}
