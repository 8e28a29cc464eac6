using LiteNetLib;
using Vek.Core.Logging;

namespace Vek.Network.Transport;

/// <summary>Receives the UDP library's messages, which anybody can cause with a malformed packet.</summary>
internal sealed class TransportLog : INetLogger
{
    private readonly RepeatedWarning _warning = new();

    public void WriteNet(NetLogLevel level, string str, params object[] args) =>
        _warning.Report("udp transport :: " + (args.Length == 0 ? str : string.Format(str, args)));
}
