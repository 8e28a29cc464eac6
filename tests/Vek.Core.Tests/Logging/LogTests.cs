/*
 * Checks the text that Log produces: filtering by level, prefixes, timestamps, exceptions, call
 * stacks and the console fallback. A LogCapture collects the lines for each test, and Dispose puts
 * the static level and timestamp settings back because they would carry over into other tests.
 * SafeConsole is tested apart from Log, on a stream that cannot be written.
 */
using Vek.Core.Logging;
using Vek.Testing;

namespace Vek.Core.Tests.Logging;

public sealed class LogTests : IDisposable
{
    private readonly LogCapture _log = new();

    public void Dispose()
    {
        _log.Dispose();
        Log.Settings.LogLevel = 2;
        Log.PrintTimestamp = false;
    }

    [Fact]
    public void Lines_above_the_level_are_dropped_and_the_rest_is_marked()
    {
        // Level 1 keeps levels 0 and 1, so the error at level 2 is dropped in spite of being an
        // error. An assertion logs only when its condition is false, and then as an error.
        Log.Settings.LogLevel = 1;

        Log.Info("ordinary");
        Log.Warning("detail", 1);
        Log.Error("verbose", 2);
        Log.Assert(true, "holds");
        Log.Assert(false, "does not hold");
        Log.Performance("report");

        Assert.Equal(["ordinary", "[Warning] detail", "[Error] does not hold", "report"], _log.Lines);
    }

    [Fact]
    public void Console_output_for_which_there_is_no_space_is_dropped()
    {
        // Writes to this Linux device fail for lack of space. No buffer and AutoFlush make the
        // failure occur inside each call below; the test passes if no exception escapes.
        var full = new FileStream("/dev/full", FileMode.Open, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);
        var console = new SafeConsole(new StreamWriter(full) { AutoFlush = true });

        console.WriteLine("a line");
        console.Write("{0} part", 1);
        console.Write('c');
    }

    [Fact]
    public void The_level_prefix_precedes_the_timestamp()
    {
        Log.PrintTimestamp = true;

        Log.Warning("late");

        Assert.Matches(@"^\[Warning\] \[\d\d:\d\d:\d\d\.\d{3}\] late$", _log.Lines.Single());
    }

    [Fact]
    public void An_exception_gives_a_line_for_itself_and_each_inner_one_outermost_first()
    {
        // These exceptions are never thrown, so they carry no stack trace and each entry ends
        // after its message and newline.
        Log.Error(new InvalidOperationException("outer", new IOException("middle", new TimeoutException("inner"))));

        Assert.Equal(["[Error] outer\n", "[Error] middle\n", "[Error] inner\n"], _log.Lines);
    }

    [Fact]
    public void A_call_stack_starts_at_the_logging_call_and_names_the_caller()
    {
        Log.Error("broken", 0, stacktrace: true);

        var lines = _log.Lines.Single().Split('\n');
        Assert.Equal("[Error] broken", lines[0]);
        Assert.StartsWith("    Log.cs:", lines[1]);
        Assert.StartsWith("    LogTests.cs:", lines[2]);
    }

    [Fact]
    public void A_log_type_without_a_sink_goes_to_the_console()
    {
        // Disposing the capture early leaves the custom log without a listener. Dispose runs again
        // after the test, so LogCapture has to bear a second call.
        _log.Dispose();
        var console = Console.Out;
        using var written = new StringWriter();
        Console.SetOut(written);
        try
        {
            Log.UseCustomLog = true;
            Log.Error("nobody listens");
        }
        finally
        {
            // Restored even when the test fails, or later output would go to the disposed writer.
            Log.UseCustomLog = false;
            Console.SetOut(console);
        }

        Assert.Equal("[Error] nobody listens" + Environment.NewLine, written.ToString());
    }
}
