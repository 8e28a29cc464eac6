using Vek.Cloud.Client.TimeSync;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Core.Time;
using Vek.Engine.Hosting;
using Vek.Network.Client;
using Vek.Simulation.Messages;

namespace Vek.Toolkit.Battle;

/// <summary>Frame rate and connection statistics for developers.</summary>
public sealed class StatisticsManager : BaseManager<StatisticsManager>
{
    private const float FpsUpdateRate = 4; // measurements per second

    private readonly Stopwatch _gameInfoStopwatch = Stopwatch.StartNew();
    private int _gameInfoCounter;
    private int _fpsFrameCount;
    private float _fpsDt;
    private float _fps;

    public StatisticsManager()
    {
        _ = new TimingUpdate(OnTick, instantStart: true);
        _ = new NetworkEventObserver<GameInfoEvent>(_ => _gameInfoCounter++);
    }

    /// <summary>The number of <see cref="GameInfoEvent"/>s received in the last full second.</summary>
    public int GameInfoRerSecond { get; set; }

    /// <summary>The expected number of <see cref="GameInfoEvent"/>s per second.</summary>
    public int GameInfoRate => 30;

    public bool OfflineMode => false;

    public bool Connected => Engine.IsConnected();

    public int Fps => (int)MathF.Round(_fps);

    /// <summary>The server's host.</summary>
    public string EndPoint => Engine.ConnectionConfig switch
    {
        null => "-/-",
        { Protocol: ConnectionProtocol.Offline } => "OFFLINE",
        var config => config.Host,
    };

    /// <summary>The offset between the server's clock and the local one, in milliseconds.</summary>
    public long TimeOffset => TimeInfo.TimeOffset;

    /// <inheritdoc cref="PingManager.Ping"/>
    public int Ping => PingManager.Instance.Ping;

    public long LastPacketElapsedMs => Engine.Peer?.LastPacketElapsedMs ?? 0;

    public long TotalSended => Engine.Peer?.TotalSended ?? 0;

    public long TotalReceived => Engine.Peer?.TotalReceived ?? 0;

    public int UdpLost => 0;

    private static BaseNetworkEngine Engine => NetworkEngine.Instance;

    private void OnTick(int deltaInMs)
    {
        if (_gameInfoStopwatch.ElapsedMilliseconds > 1000)
        {
            GameInfoRerSecond = _gameInfoCounter;
            _gameInfoStopwatch.Restart();
            _gameInfoCounter = 0;
        }

        _fpsFrameCount++;
        _fpsDt += FrameTime.Delta;
        if (_fpsDt <= 1 / FpsUpdateRate)
            return;

        _fps = _fpsFrameCount / _fpsDt;
        (_fpsFrameCount, _fpsDt) = (0, 0);
    }
}
