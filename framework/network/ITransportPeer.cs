namespace Vek.Network;

/// <summary>The transport's own object of one connection, from which the server's peer is found.</summary>
public interface ITransportPeer
{
    object? NetworkPeer { get; set; }
}
