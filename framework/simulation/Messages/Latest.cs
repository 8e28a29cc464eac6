using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>What a client heard last about a value whose messages may overtake one another: an older one changes nothing.</summary>
internal struct Latest<T>
{
    private long _timestamp;

    public T Value { get; set; }

    /// <param name="timestamp">Server time of the message.</param>
    /// <returns>Whether it is news.</returns>
    public bool Take(T value, long timestamp)
    {
        if (timestamp < _timestamp)
            return false;

        (Value, _timestamp) = (value, timestamp);
        return true;
    }

    /// <summary>The same when the message holds the value at all.</summary>
    public bool Take(ValueParam<T> param, long timestamp) => param.IsInitialized && Take(param.Value, timestamp);
}
