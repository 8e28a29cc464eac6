using System.Text.RegularExpressions;
using Vek.Core.Time;

namespace Vek.Core.Health;

/// <summary>
/// Collects system metrics on a Linux server from the files of its kernel. An unavailable metric is reported as 0.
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

    public static bool Available => OperatingSystem.IsLinux();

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
            Connections: Try(ReadConnections),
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
        var lines = _host.ReadFile("/proc/meminfo").Split('\n');
        var total = Read("MemTotal:");
        return Volume.Of(total, total - Read("MemAvailable:"));

        long Read(string name) => long.Parse(Fields(lines.First(line => line.StartsWith(name, StringComparison.Ordinal)))[1]) * 1024;
    }

    /// <summary>Reads the space of the first ext4 file system.</summary>
    private Volume ReadDisk()
    {
        var mounts = _host.ReadFile("/proc/mounts").Split('\n').Select(line => line.Split(' '));
        var (size, free) = _host.ReadSpace(mounts.First(mount => mount is [_, _, "ext4", ..])[1]);
        return Volume.Of(size, size - free);
    }

    /// <summary>Reads the kernel's count of established connections, from a line of names and one of values.</summary>
    private int ReadConnections()
    {
        var lines = _host.ReadFile("/proc/net/snmp").Split('\n').Where(line => line.StartsWith("Tcp:", StringComparison.Ordinal)).ToList();
        return int.Parse(Fields(lines[1])[Array.IndexOf(Fields(lines[0]), "CurrEstab")]);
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
