/*
 * Tests how outgoing operations are gathered into datagrams, in which delivery mode they leave,
 * and how they are numbered. The batch calls a delegate with the finished data; here it
 * deserializes the data again through Count and records the number of operations with the two
 * flags. Operations marked as deferred wait in the batch until another one is sent.
 */
using Vek.Network.GameServer;
using Vek.Testing;
using Vek.Network.Transport;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.Tests.Transport;

public class OperationBatchTests
{
    private readonly List<(int Operations, bool IsReliable, bool IsOrdered)> _sent = [];
    private readonly OperationBatch _batch;
    private short _lastCounter;

    public OperationBatchTests()
    {
        NetworkOperationFactory.Init(typeof(EchoRequest).Assembly);
        _batch = new OperationBatch((data, isReliable, isOrdered) => _sent.Add((Count(data.ToArray()), isReliable, isOrdered)));
    }

    [Fact]
    public void Deferred_operations_are_sent_with_the_next_using_the_strictest_delivery_mode()
    {
        Assert.True(_batch.Send(Score(isReliable: true, isOrdered: false, isDeferred: true)));
        Assert.True(_batch.Send(Score(isReliable: false, isOrdered: true, isDeferred: true)));
        Assert.Empty(_sent);

        _batch.Send(Score(isReliable: false, isOrdered: false));
        _batch.Send(Score(isReliable: false, isOrdered: false));
        // One deferred operation needs reliability and the other order, so the joint datagram gets
        // both although the last asks for neither. The flags then start afresh for the next
        // datagram.
        Assert.Equal([(3, true, true), (1, false, false)], _sent);
    }

    [Fact]
    public void Deferred_operations_make_room_for_a_large_one()
    {
        _batch.Send(Echo(200_000, isDeferred: true));
        // Two of these don't fit into one datagram, so the waiting one leaves first, on its own.
        // One of 300,000 is too large even alone: Send returns false, and the batch stays usable.
        Assert.True(_batch.Send(Echo(200_000)));
        Assert.False(_batch.Send(Echo(300_000)));
        _batch.Send(Echo(10));
        Assert.Equal([(1, true, true), (1, true, true), (1, true, true)], _sent);
    }

    [Fact]
    public void An_event_for_several_peers_is_serialized_once_with_the_counter_of_each()
    {
        var (frame, sent) = (new SharedFrame(), new List<byte[]>());
        var other = new OperationBatch((data, _, _) => sent.Add(data.ToArray()));
        var own = new OperationBatch((data, _, _) => sent.Add(data.ToArray()));
        own.Send(Score(isReliable: true, isOrdered: true)); // one ahead of the other
        foreach (byte score in (byte[])[7, 8])
        {
            var shared = Score(isReliable: true, isOrdered: true);
            shared.Score.Value = score;
            // The frame keeps the serialized event for the next peer, so it must be cleared before
            // another event is sent.
            frame.Clear();
            own.Send(shared, frame);
            // The other peer must still receive 7 or 8: a 99 would show that the event had been
            // serialized a second time.
            shared.Score.Value = 99;
            other.Send(shared, frame);
        }

        var received = sent.Select(data => (EchoEvent)NetworkOperationFactory.Deserialize(DataReader.GetBinaryReader(data))!);
        // Pairs of counter and score in sending order. The bodies are shared, but the batches
        // number separately: 1, 2, 3 for the first and 1, 2 for the other.
        Assert.Equal("1:1 2:7 1:7 3:8 2:8", string.Join(" ", received.Select(echo => $"{echo.OperationCounter}:{echo.Score.Value}")));
    }

    [Fact]
    public void The_counter_never_turns_zero_or_negative_and_belongs_to_the_sender()
    {
        var score = Score(isReliable: true, isOrdered: true);
        // Numbering starts at 1, so 32,767 sends reach the largest short; the next continues at 1,
        // where a plain increment would overflow to -32,768.
        for (var i = 0; i < short.MaxValue; i++)
            _batch.Send(score);

        Assert.Equal(short.MaxValue, _lastCounter);
        _batch.Send(score);
        Assert.Equal(1, _lastCounter);
        Assert.Equal(0, score.OperationCounter); // other peers may be sending the same event
    }

    private static EchoEvent Score(bool isReliable, bool isOrdered, bool isDeferred = false)
    {
        var score = new EchoEvent { IsReliable = isReliable, IsOrdered = isOrdered, IsDeferred = isDeferred };
        score.Score.Value = 1;
        return score;
    }

    private static EchoRequest Echo(int length, bool isDeferred = false)
    {
        var request = new EchoRequest { TemporaryIdentifier = 1, IsDeferred = isDeferred };
        request.Text.Value = new string('x', length);
        return request;
    }

    /// <summary>
    /// Reads frames until the data ends; a frame that is refused yields null and fails the type
    /// check. Also leaves the counter of the last operation in _lastCounter.
    /// </summary>
    private int Count(byte[] data)
    {
        var reader = DataReader.GetBinaryReader(data);
        var count = 0;
        for (; !reader.IsEndOfData; count++)
            _lastCounter =
                Assert.IsType<INetworkOperation>(NetworkOperationFactory.Deserialize(reader), exactMatch: false).OperationCounter;

        return count;
    }
}
