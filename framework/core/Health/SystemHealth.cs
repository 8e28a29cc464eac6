using System.Text.RegularExpressions;
using Vek.Core.Time;

namespace Vek.Core.Health;

/// <summary>
/// Collects system metrics on a Linux server. An unavailable metric is reported as 0. Each report spawns three shell commands, so call it
/// infrequently.
/// </summary>
public sealed partial class SystemHealth
{
    private const string NetworkFolder = "/sys/class/net/";

    private readonly IHost _host;
    private readonly Stopwatch _stopwatch = Stopwatch.StartNew();
    private readonly string _networkInterface;
    private readonly int _cpuCores;
    private readonly long _memoryTotal;
    private List<Core> _previousCores;
    private Bandwidth _previousBandwidth;

    public SystemHealth()
        : this(new LinuxHost())
    {
    }

    internal SystemHealth(IHost host)
    {
        _host = host;
        _networkInterface = Try(FindNetworkInterface) ?? "";
        _previousCores = ReadCores();
        _previousBandwidth = Try(ReadBandwidth);
        _cpuCores = _previousCores.Count;
        _memoryTotal = Try(ReadMemory).Total;
    }

    public static bool Available => Try(() => new LinuxHost().Run("uname").Trim()) == "Linux";

    /// <summary>Returns the current metrics. Traffic and CPU usage are averaged since the previous call.</summary>
    public Health Pop()
    {
        var milliseconds = Math.Max(1, _stopwatch.ElapsedMilliseconds);
        var memory = Try(ReadMemory);
        var disk = Try(ReadDisk);
        var cores = ReadCores();
        var bandwidth = Try(ReadBandwidth);
        var health = new Health(
            Rx: (bandwidth.Rx - _previousBandwidth.Rx) * 1000 / milliseconds,
            Tx: (bandwidth.Tx - _previousBandwidth.Tx) * 1000 / milliseconds,
            CpuCores: _cpuCores,
            CpuUsage: Round(UserCpuFraction(_previousCores, cores)),
            MemoryTotal: _memoryTotal,
            MemoryUsage: Round(memory.Usage),
            Connections: Try(() => int.Parse(_host.Run("netstat -anp | grep ESTABLISHED | wc -l"))),
            DiskTotal: disk.Total,
            DiskUsage: Round(disk.Usage));
        _previousCores = cores;
        _previousBandwidth = bandwidth;
        _stopwatch.Restart();
        return health;
    }

    /// <summary>Returns the fraction of CPU time spent in user mode, across all cores.</summary>
    private static float UserCpuFraction(List<Core> before, List<Core> now)
    {
        long user = 0;
        long total = 0;
        foreach (var (old, current) in before.Zip(now))
        {
            user += current.User - old.User;
            total += current.Total - old.Total;
        }

        return total == 0 ? 0 : (float)user / total;
    }

    private static float Round(float share) => (float)Math.Round((double)share, 3);

    /// <summary>Returns the default value if reading fails: a metric's source may not exist on this machine.</summary>
    private static T? Try<T>(Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception)
        {
            return default;
        }
    }

    [GeneratedRegex("cpu[0-9]", RegexOptions.IgnoreCase)]
    private static partial Regex CoreLine();

    [GeneratedRegex(@"\s+")]
    private static partial Regex WhiteSpace();

    private static string[] Fields(string line) => WhiteSpace().Split(line.Trim());

    private string? FindNetworkInterface() =>
        _host.List(NetworkFolder).Select(Path.GetFileName).FirstOrDefault(name => name != "lo");

    private List<Core> ReadCores()
    {
        var cores = new List<Core>();
        Try(() =>
        {
            foreach (var line in _host.ReadFile("/proc/stat").Split('\n').Where(line => CoreLine().IsMatch(line)))
            {
                var fields = line.Split(' ');
                cores.Add(new Core(long.Parse(fields[1]), long.Parse(fields[2]), long.Parse(fields[3]), long.Parse(fields[4])));
            }

            return true;
        });
        return cores;
    }

    private Volume ReadMemory()
    {
        var fields = Fields(_host.Run("free").Trim().Split('\n')[1]);
        return Volume.Of(long.Parse(fields[1]) * 1024, long.Parse(fields[2]) * 1024);
    }

    private Volume ReadDisk()
    {
        var fields = Fields(_host.Run("df -B1 -t ext4 --output=size,used | grep -v 'Used'"));
        return Volume.Of(long.Parse(fields[0]), long.Parse(fields[1]));
    }

    private Bandwidth ReadBandwidth() => new(ReadCounter("rx_bytes"), ReadCounter("tx_bytes"));

    private long ReadCounter(string name) => long.Parse(_host.ReadFile($"{NetworkFolder}{_networkInterface}/statistics/{name}"));

    /// <summary>System metrics: rates in bytes per second, totals in bytes, usage from 0 to 1.</summary>
    public sealed record Health(
        long Rx,
        long Tx,
        int CpuCores,
        float CpuUsage,
        long MemoryTotal,
        float MemoryUsage,
        int Connections,
        long DiskTotal,
        float DiskUsage);

    /// <summary>CPU time of one core since boot.</summary>
    private readonly record struct Core(long User, long Nice, long System, long Idle)
    {
        public long Total => User + Nice + System + Idle;
    }

    private readonly record struct Bandwidth(long Rx, long Tx);

    private readonly record struct Volume(long Total, float Usage)
    {
        public static Volume Of(long total, long used) => new(total, total == 0 ? 0 : (float)used / total);
    }
}
