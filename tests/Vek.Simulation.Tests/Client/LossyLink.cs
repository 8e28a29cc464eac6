using Microsoft.Extensions.Time.Testing;

namespace Vek.Simulation.Tests.Client;

/// <param name="Loss">The part of the datagrams that never arrives.</param>
/// <param name="Delay">Milliseconds on the way.</param>
/// <param name="Jitter">Up to so many more: what was sent later may arrive earlier.</param>
internal sealed record WireQuality(double Loss, int Delay, int Jitter);

/// <summary>
/// One direction of a connection, with the transport's promises: what is reliable is sent again until it arrives, and in order; of the rest
/// what comes after something newer is dropped.
/// </summary>
internal sealed class LossyLink(FakeTimeProvider time, System.Random random, Action<byte[]> deliver)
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

    /// <summary>Hands over what has arrived by now.</summary>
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
