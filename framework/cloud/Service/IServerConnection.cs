namespace Vek.Cloud.Service;

/// <summary>A connection that opens on construction and never reconnects. Create a new one after it is lost.</summary>
internal interface IServerConnection : IDisposable
{
    bool IsConnected { get; }
}
