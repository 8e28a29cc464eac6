namespace Vek.Cloud.Service;

/// <summary>A connection that is open when it is made. Once lost it stays lost, and the next one is a new object.</summary>
internal interface IServerConnection : IDisposable
{
    bool IsConnected { get; }
}
