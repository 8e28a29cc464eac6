/*
 * Groups one host name with separate TCP and UDP ports, each sent as two bytes.
 */
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>Where a server listens.</summary>
public sealed class ServerConnectionParam : ParamsCollection
{
    public readonly StringParam Host = new();
    public readonly PortParam PortTcp = new();
    public readonly PortParam PortUdp = new();
}
