/*
 * Feeds the health sampler made-up system files through FakeHost and a manual clock, so that rates
 * and shares can be worked out exactly. Creating a SystemHealth takes the first sample; Pop
 * reports the state now and the growth since the previous sample. The clock is replaced before a
 * test body runs and reset afterwards, because it is shared.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Health;
using Vek.Core.Time;

namespace Vek.Core.Tests.Health;

public sealed class SystemHealthTests : IDisposable
{
    private readonly FakeTimeProvider _time = new();
    private readonly FakeHost _host = new();

    public SystemHealthTests() => Clock.Replace(_time);

    public void Dispose() => Clock.Reset();

    [Fact]
    public void A_report_has_the_current_state_and_the_changes_since_the_last_one()
    {
        _host.Texts["/proc/stat"] = "cpu  300 0 0 300 9\ncpu0 100 0 10 100 9\ncpu1 200 0 10 200 9\nintr 5\n";
        var health = new SystemHealth(_host);

        _host.Texts["/proc/stat"] = "cpu  340 0 0 460 9\ncpu0 130 5 15 160 9\ncpu1 210 0 10 290 9\nintr 5\n";
        _host.Texts["/sys/class/net/eth0/statistics/rx_bytes"] = "6000\n";
        _host.Texts["/sys/class/net/eth0/statistics/tx_bytes"] = "2001\n";
        _time.Advance(TimeSpan.FromSeconds(2));

        // Received: (6000 - 1000) / 2 s = 2500; sent: 1001 / 2, cut to 500. The cpu line grew by
        // 40 busy and 160 idle, giving 0.2. Memory use counts what is available, not what is free:
        // 500,000 of 2,000,000 kB is 0.25. Disk use is 1333 / 4000, rounded to 0.333.
        Assert.Equal(new SystemHealth.Health(2500, 500, 2, 0.2f, 2_048_000_000, 0.25f, 7, 4000, 0.333f), health.Pop());
        Assert.Equal((0, 0, 0f), (health.Pop().Rx, health.Pop().Tx, health.Pop().CpuUsage)); // at once: no time, no growth
    }

    [Fact]
    public void Unavailable_metrics_are_zero_and_the_rest_are_reported()
    {
        _host.Interfaces = ["/sys/class/net/lo"];
        _host.Texts.Remove("/proc/net/snmp");
        _host.Texts["/proc/mounts"] = "proc /proc proc rw 0 0\n";
        // The unreadable cpu1 line is not counted as a core, so the report shows 1.
        _host.Texts["/proc/stat"] = "cpu0 100 0 10 100\ncpu1 broken\n";

        var report = new SystemHealth(_host).Pop();

        Assert.Equal(new SystemHealth.Health(0, 0, 1, 0, 2_048_000_000, 0.25f, 0, 0, 0), report);
    }

    [Fact]
    public void This_machine_can_be_sampled()
    {
        Assert.Equal(OperatingSystem.IsLinux(), SystemHealth.Available);
        // Passes if at least ProcessorCount cores are reported. More are allowed, since a process
        // can be restricted to some of the machine's processors.
        if (SystemHealth.Available)
            Assert.Equal(Environment.ProcessorCount, Math.Min(Environment.ProcessorCount, new SystemHealth().Pop().CpuCores));
    }

    private sealed class FakeHost : IHost
    {
        /// <summary>
        /// There are no counter texts for eth1, so reading them throws; the traffic of eth0 must be
        /// reported all the same.
        /// </summary>
        public string[] Interfaces { get; set; } = ["/sys/class/net/lo", "/sys/class/net/eth0", "/sys/class/net/eth1"];

        public Dictionary<string, string> Texts { get; } = new()
        {
            ["/proc/stat"] = "",
            ["/sys/class/net/eth0/statistics/rx_bytes"] = "1000\n",
            ["/sys/class/net/eth0/statistics/tx_bytes"] = "1000\n",
            ["/proc/meminfo"] = "MemTotal:        2000000 kB\nMemFree:          900000 kB\nMemAvailable:    1500000 kB\n",
            ["/proc/mounts"] = "proc /proc proc rw 0 0\n/dev/sda1 / ext4 rw 0 0\n/dev/sdb1 /data ext4 rw 0 0\n",
            ["/proc/net/snmp"] = "Ip: Forwarding\nIp: 1\nTcp: RtoMin CurrEstab InSegs\nTcp: 200 7 12345\nUdp: InDatagrams\nUdp: 5\n",
        };

        public string ReadFile(string path) => Texts[path];

        public IEnumerable<string> List(string folder) => Interfaces;

        /// <summary>
        /// Space is known for the root folder alone. The /data mount fails, and the disk figures
        /// must still come out.
        /// </summary>
        public (long Size, long Free) ReadSpace(string folder) => folder == "/" ? (4000, 2667) : throw new IOException();
    }
}
