using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Dispatch;

namespace Vek.Cloud.Server;

/// <summary>Disconnects peers that are inactive for too long.</summary>
/// <param name="timeoutTimestamp">The inactivity timeout in milliseconds.</param>
public sealed class KickOutComponent(long timeoutTimestamp) : IContextComponent
{
    private const int CheckPeriod = 1000;

    private BaseContext? _context;
    private long _countsFrom;

    public void Init(BaseContext context) => _context = context;

    [UpdateHandler(CheckPeriod)]
    public void Update(int elapsed)
    {
        var now = TimeInfo.LocalTimestamp;

        // The process was suspended, for example by a debugger or a window drag, so don't count that time as inactivity.
        if (elapsed > CheckPeriod * 3)
            _countsFrom = now;

        _context!.ForEachPeer(peer =>
        {
            var silence = now - Math.Max(peer.LastReceivedDataTimestamp, _countsFrom);
            if (silence <= timeoutTimestamp)
                return;

            Log.Info($"KickOutComponent peer {peer.PeerId} disconnected case recieved timeout == {silence} ms");
            peer.Disconnect(DisconnectCode.SystemTimeout);
        });
    }
}
