/*
 * Tests how pooled messages and params are handed out, counted, cleaned and taken back. The pool
 * is static, so the constructor empties and enables it before a test and Dispose empties and
 * disables it afterwards. A test takes a message, releases it, and then asks for the same type
 * again: getting the same instance back proves that it was pooled. LogCapture collects the errors
 * logged for messages that never came back.
 */
using System.Runtime.CompilerServices;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;
using Vek.Testing;

namespace Vek.Network.Tests;

public sealed class NetworkPoolTests : IDisposable
{
    public NetworkPoolTests()
    {
        NetworkPool.Reset();
        NetworkPool.IsEnabled = true;
        NetworkOperationFactory.Init(typeof(NetworkPoolTests).Assembly);
    }

    public void Dispose()
    {
        NetworkPool.Reset();
        NetworkPool.IsEnabled = false;

        // Messages that a test kept are reported as lost: now, and not in the log of a later test.
        GC.Collect();
        GC.WaitForPendingFinalizers();
    }

    [Fact]
    public void A_message_is_reset_and_pooled_after_its_last_release()
    {
        // One Release undoes one Retain: two retains need two releases, so after the first the
        // message is still in use and the pool must hand out another instance.
        var request = NetworkPool.GetOperation<CountRequest>();
        request.Count.Value = 7;
        request.Retain();
        request.Retain();
        request.Release();
        Assert.NotSame(request, NetworkPool.GetOperation<CountRequest>());

        request.Release();
        Assert.Same(request, NetworkPool.GetOperation<CountRequest>());
        // The value 7 set above must be gone, or the next user of the instance would send it
        // unnoticed.
        Assert.False(request.HasValidParams);
    }

    [Fact]
    public void List_elements_return_to_the_pool_with_their_message()
    {
        var news = NetworkPool.GetOperation<NewsEvent>();
        var number = news.Numbers.CreateItem();
        number.Value = 7;
        news.Numbers.Add(number);
        news.Release();

        Assert.Same(news, NetworkPool.GetOperation<NewsEvent>());
        Assert.Empty(news.Numbers.Params);
        // The pool was emptied in the constructor, so this instance can only have come from the
        // released list.
        Assert.Same(number, NetworkPool.GetParam<IntParam>());
        Assert.False(number.IsInitialized);
    }

    [Fact]
    public void A_rejected_incoming_message_returns_to_the_pool_too()
    {
        using var log = new LogCapture();
        // Puts one known instance into the pool for the reader to take; if either failure below
        // lost it, the last line would get a new one.
        var request = NetworkPool.GetOperation<CountRequest>();
        request.Release();
        // The fifth byte agrees with the length in both frames (10 << 3 = 0x50, 6 << 3 = 0x30), so
        // the failures come after that check: one is answered with null, the other runs out of
        // data and throws.
        Assert.Null(NetworkOperationFactory.Deserialize(Wire.Reader("0A 00 00 00 50 64 01 00 01 07 00 00 00 00")));
        Assert.Throws<EndOfStreamException>(() => NetworkOperationFactory.Deserialize(Wire.Reader("06 00 00 00 30 64 01 00 01 07")));
        Assert.Same(request, NetworkPool.GetOperation<CountRequest>());
    }

    [Fact]
    public void Some_messages_are_never_pooled()
    {
        using var log = new LogCapture();
        var movement = NetworkPool.GetOperation<MovementRequest>();
        movement.Release();
        Assert.NotSame(movement, NetworkPool.GetOperation<MovementRequest>());

        var ping = NetworkPool.GetOperation<PingOperation>();
        ping.Release();
        Assert.False(ping.IsPoolElement);
        Assert.NotSame(ping, NetworkPool.GetOperation<PingOperation>());

        NetworkPool.IsEnabled = false;
        var request = NetworkPool.GetOperation<CountRequest>();
        request.Release();
        Assert.False(request.IsPoolElement);
        Assert.NotSame(request, NetworkPool.GetOperation<CountRequest>());
        // Releasing a message that isn't a pool element must not be reported as an error.
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void A_message_that_was_dropped_instead_of_released_is_reported()
    {
        using var log = new LogCapture();
        DropMessages();
        // Finalizers write the reports on a thread of their own, so the test has to wait for them
        // before it reads the log.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Assert.Contains(log.Errors, line => line.StartsWith("[Error] Didn't returned to pool Vek.Network.Tests.CountRequest "));
        Assert.Contains("[Error] Didn't return to pool CountResponse", log.Errors);
    }

    /// <summary>
    /// Kept out of line so that no reference to the messages survives in the caller's stack frame,
    /// which would keep them from being collected.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void DropMessages()
    {
        NetworkPool.GetOperation<CountRequest>().Count.Value = 1;
        NetworkPool.GetOperation<CountResponse>().ErrorCode = 1;
    }
}
