namespace Vek.Cloud.Service;

/// <summary>A connection to a message broker. Subscribes to the configured channels on construction.</summary>
internal interface IBusTransport : IServerConnection
{
    /// <summary>Sends a message to a channel. It is discarded if it isn't delivered within its lifetime.</summary>
    void Send(string channel, byte[] message, TimeSpan lifetime);
}
