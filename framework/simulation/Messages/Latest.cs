using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>Holds the newest value from messages that may arrive out of order.</summary>
internal struct Latest<T>
{
    private long _timestamp;

    public T Value { get; set; }

    /// <param name="timestamp">The message's server timestamp.</param>
    /// <returns>False if the value was ignored as outdated.</returns>
    public bool Take(T value, long timestamp)
    {
        if (timestamp < _timestamp)
            return false;

        (Value, _timestamp) = (value, timestamp);
        return true;
    }

    /// <summary>Takes the parameter's value if it is set and not outdated.</summary>
    public bool Take(ValueParam<T> param, long timestamp) => param.IsInitialized && Take(param.Value, timestamp);
}
