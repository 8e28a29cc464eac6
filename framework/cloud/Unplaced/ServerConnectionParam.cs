/*
 * Pairs one host with separate TCP and UDP ports, so both transports use the same host.
 */
using Vek.Cloud.Messages;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Unplaced;

/// <summary>A server's host and ports.</summary>
public sealed class ServerConnectionParam : ParamsCollection
{
    public readonly StringParam Host = new();
    public readonly PortParam PortTcp = new();
    public readonly PortParam PortUdp = new();
}
