/*
 * Counts one peer's bytes and operations, per direction and operation code, and turns them into a
 * periodic log line. The counting methods only add to shared totals; Log takes the totals out and
 * resets them, so each report covers its own period. No timer runs here, so a report appears only
 * when a caller invokes Log after the period has passed.
 */
using System.Diagnostics;
using System.Text;
using Vek.Network;
using Stopwatch = Vek.Core.Time.Stopwatch;

namespace Vek.Cloud.Server.Network;

/// <summary>Traffic statistics of one peer. Collected and logged only in builds that define SERVER_STATS.</summary>
public sealed class Stats(int peerId)
{
    /// <summary>
    /// Without this symbol the compiler drops the calls together with their arguments, so an
    /// argument must not have side effects that the caller needs.
    /// </summary>
    private const string UsingDefine = "SERVER_STATS";
    private const long LogPeriodInMs = 3000;

    private readonly Dictionary<byte, int> _operationsRecieved = [];
    private readonly Dictionary<byte, int> _operationsSent = [];
    private readonly Stopwatch _lifetimer = Stopwatch.StartNew();
    private readonly Stopwatch _statsTimer = Stopwatch.StartNew();
    private long _totalBytesReceived;
    private long _totalBytesSent;

    /// <summary>Milliseconds since the peer connected.</summary>
    public long Lifetime => _lifetimer.ElapsedMilliseconds;

    [Conditional(UsingDefine)]
    public void OnSendBytes(int count) => Interlocked.Add(ref _totalBytesSent, count);

    [Conditional(UsingDefine)]
    public void OnReceiveBytes(int count) => Interlocked.Add(ref _totalBytesReceived, count);

    [Conditional(UsingDefine)]
    public void OnSendOperation(INetworkOperation operation) => Count(_operationsSent, operation);

    [Conditional(UsingDefine)]
    public void OnReceiveOperation(INetworkOperation operation) => Count(_operationsRecieved, operation);

    /// <summary>Logs the traffic since the last report, at most every three seconds.</summary>
    [Conditional(UsingDefine)]
    public void Log()
    {
        var elapsed = _statsTimer.ElapsedMilliseconds;
        if (elapsed <= LogPeriodInMs)
            return;

        // The period can be longer than the minimum, so rates need this time: 6000 bytes in 4000
        // ms are 1500 per second.
        var text = new StringBuilder($"PEER = {peerId}; TIME = {elapsed}; ");
        // Reads and zeroes in one step, so bytes added meanwhile count in the next report.
        text.Append($"\n SEND: {Interlocked.Exchange(ref _totalBytesSent, 0)} bytes \n");
        Describe(_operationsSent, text);
        text.Append($"\n RCVD:  {Interlocked.Exchange(ref _totalBytesReceived, 0)} bytes \n");
        Describe(_operationsRecieved, text);
        // Qualified, because plain Log means the method here.
        Core.Logging.Log.Info(text.ToString());
        _statsTimer.Restart();
    }

    private static void Count(Dictionary<byte, int> counts, INetworkOperation operation)
    {
        // Each dictionary is its own lock, so sending doesn't block receiving.
        lock (counts)
            counts[operation.OperationCode] = counts.GetValueOrDefault(operation.OperationCode) + 1;
    }

    private static void Describe(Dictionary<byte, int> counts, StringBuilder text)
    {
        lock (counts)
        {
            foreach (var (code, count) in counts)
                text.Append($"[ {code} ] = {count}; ");

            // Cleared under the same lock as the loop, or an operation counted in between would be
            // lost.
            counts.Clear();
        }
    }
}
