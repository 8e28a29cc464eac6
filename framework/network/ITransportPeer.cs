namespace Vek.Network;

/// <summary>A transport-level connection, which links to the server's peer object.</summary>
public interface ITransportPeer
{
    object? NetworkPeer { get; set; }
}
