using Microsoft.Extensions.Time.Testing;

namespace Vek.Testing;

/// <param name="Loss">The fraction of datagrams that is lost.</param>
/// <param name="Delay">The latency in milliseconds.</param>
/// <param name="Jitter">The maximum extra latency in milliseconds, which can reorder datagrams.</param>
public sealed record WireQuality(double Loss, int Delay, int Jitter);

/// <summary>
/// Simulates one direction of a connection with the transport's guarantees: reliable datagrams are resent and delivered in order; an
/// unreliable one that arrives after a newer one is dropped.
/// </summary>
public sealed class LossyLink(FakeTimeProvider time, System.Random random, Action<byte[]> deliver)
{
    private readonly PriorityQueue<(byte[] Data, int Number), (long Due, int Number)> _way = new();
    private int _sent;
    private int _newest;
    private long _lastReliable;

    public WireQuality Quality { get; set; } = new(0, 0, 0);

    public long Bytes { get; private set; }

    private long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    public void Send(byte[] data, bool isReliable, bool isOrdered)
    {
        Bytes += data.Length;
        var due = Now + Quality.Delay + random.Next(Quality.Jitter + 1);
        while (random.NextDouble() < Quality.Loss)
        {
            if (!isReliable)
                return;

            due += 2 * Quality.Delay + Quality.Jitter; // until the sender notices
        }

        if (isReliable)
            due = _lastReliable = Math.Max(due, _lastReliable);

        _sent++;
        _way.Enqueue((data, isReliable ? 0 : _sent), (due, _sent));
    }

    /// <summary>Delivers the datagrams that have arrived by now.</summary>
    public void Deliver()
    {
        while (_way.TryPeek(out var datagram, out var place) && place.Due <= Now)
        {
            _way.Dequeue();
            if (datagram.Number != 0 && datagram.Number < _newest)
                continue;

            _newest = Math.Max(_newest, datagram.Number);
            deliver(datagram.Data);
        }
    }
}
