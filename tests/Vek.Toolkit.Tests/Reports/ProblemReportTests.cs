/*
 * Checks the problem report from log to email: LogMonitor collects engine log lines, Flush writes
 * them below a device header to a file and returns its path, and EmailSender puts such a path into
 * a mailto link. The monitor, device values and user folder are shared state, so Dispose resets
 * them after each test.
 */
using Vek.Core.Registry;
using Vek.Engine.Device;
using Vek.Testing;
using Vek.Toolkit.Reports;
using Vek.Toolkit.Tests.Device;

namespace Vek.Toolkit.Tests.Reports;

public sealed class ProblemReportTests : IDisposable
{
    private readonly UserFolderFixture _folder = new();

    public void Dispose()
    {
        GlobalContext.Instance.Reset();
        DeviceInfo.Reset();
        _folder.Dispose();
    }

    [Fact]
    public void A_report_holds_the_device_and_everything_logged_so_far()
    {
        DeviceInfo.ApplicationVersion = "1.0.57";
        DeviceInfo.MemoryMegabytes = 4096;
        GlobalContext.Instance.Add<LogMonitor>();
        EngineLog.Warning("low memory");
        EngineLog.Error("no wheels");

        var path = LogMonitor.Instance.Flush();
        var report = File.ReadAllText(path);

        Assert.EndsWith("staticlog.txt", path);
        Assert.StartsWith("Version: 1.0.57\r\n", report);
        Assert.Contains("Memory: 4096 Mb\r\n", report);
        Assert.Matches(@"(?m)^Warning \S.* Message: low memory$", report);
        // In .NET a multiline $ matches only before \n, so these patterns require log lines to end
        // in a bare \n, while the device header uses \r\n.
        Assert.Matches(@"(?m)^Error \S.* Message: no wheels$\n Stack:", report);
        // A second flush with nothing new logged must give the same text, neither appended twice
        // nor emptied.
        Assert.Equal(report, File.ReadAllText(LogMonitor.Instance.Flush()));

        LogMonitor.ResetLogFile();
        LogMonitor.WriteLogLineToStaticLog("a");
        LogMonitor.WriteLogLineToStaticLog("b");
        // Lines are written exactly as given, with no separator, into the same file that Flush
        // returned.
        Assert.Equal("ab", File.ReadAllText(path));
    }

    [Fact]
    public void After_a_long_session_a_report_holds_the_device_and_only_the_latest_lines()
    {
        // This monitor is fed directly through LogHandler with 2000 lines of 1000 characters, two
        // million in all. The upper bound leaves 5000 characters beyond MaxLength for text such as
        // the device header.
        using var monitor = new LogMonitor();
        for (var i = 0; i < 2000; i++)
            monitor.LogHandler($"line {i} ".PadRight(1000, '.'));

        var report = File.ReadAllText(monitor.Flush());

        Assert.StartsWith("Version: ", report);
        Assert.Contains("line 1999 ", report);
        Assert.InRange(report.Length, LogMonitor.MaxLength / 2, LogMonitor.MaxLength + 5000);
    }

    [Fact]
    public void A_report_opens_an_email_that_names_the_log()
    {
        using var log = new LogCapture();
        new EmailSender().Send("help@example.org", "Report & question", "It broke?", "/home/jo & al/log.txt");

        Assert.Equal(
            ["Send email = help@example.org; title = Report & question; text = It broke?; path = /home/jo & al/log.txt"], log.Lines);
        // The body is the text, a blank line, the path and a line break. Every part is
        // percent-encoded, so the & in the title or path cannot start a new query field.
        Assert.Equal(
            "mailto:help@example.org?subject=Report%20%26%20question&body=It%20broke%3F%0D%0A%0D%0A%2Fhome%2Fjo%20%26%20al%2Flog.txt%0D%0A",
            SystemServices.OpenedLink);
    }
}
