namespace Vek.Cloud.Service;

/// <summary>
/// One connection to the server that carries the messages of the bus. It listens to the channels of its configuration from the start. Once
/// lost it stays lost: the broker makes a new one.
/// </summary>
internal interface ICarrier : IDisposable
{
    bool IsConnected { get; }

    /// <summary>Sends the message to whoever listens to the channel. Nobody gets it after its lifetime.</summary>
    void Send(string channel, byte[] message, TimeSpan lifetime);
}
