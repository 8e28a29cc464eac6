namespace Vek.Cloud.Service;

/// <summary>
/// The connection to a server that carries the messages of the bus. It listens to the channels of its configuration from the start.
/// </summary>
internal interface IBusTransport : IServerConnection
{
    /// <summary>Sends the message to whoever listens to the channel. Nobody gets it after its lifetime.</summary>
    void Send(string channel, byte[] message, TimeSpan lifetime);
}
