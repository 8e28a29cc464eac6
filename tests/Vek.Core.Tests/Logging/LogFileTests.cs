/*
 * Checks how Log writes to files: which lines reach the main, error and performance files, how
 * their names are built, and what happens when the path is a folder or cannot be written. Log is
 * static, so the constructor turns file writing on for each test and Dispose turns it and the
 * extra files off again. Tests set a path, log, and read the result back through LinesOf.
 */
using System.Text.RegularExpressions;
using Vek.Core.Logging;
using Vek.Testing;

namespace Vek.Core.Tests.Logging;

public sealed class LogFileTests : IDisposable
{
    /// <summary>
    /// Only the shape of the date and time is matched, since the test cannot know the clock; tests
    /// append the suffix and extension.
    /// </summary>
    private const string Name = @"lobby_from_\d\d_\d\d_\d{4}_\d\d_\d\d_\d\d_date_\d\d\.\d\d\.\d{4}";

    private readonly LogCapture _log = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("vek-log").FullName;

    public LogFileTests() => Log.Settings.IsFileWriterEnabled = true;

    public void Dispose()
    {
        Log.Settings.IsFileWriterEnabled = false; // the file that was set last stays set
        Log.UseSeparatedErrorFile = false;
        Log.UsePerformanceFile = false;
        _log.Dispose();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void The_main_file_holds_every_line_and_each_extra_file_only_its_own_type()
    {
        Log.UseSeparatedErrorFile = true;
        Log.UsePerformanceFile = true;
        // The folder "new" does not exist yet, so this also requires the log to create it.
        Log.SetLogFile(Path.Combine(_folder, "new", "lobby.txt"), 0);

        Log.Info("started");
        Log.Error("broken");
        Log.Performance("slow");

        Assert.Equal(["Start using log file", "started", "[Error] broken", "slow"], LinesOf(Name + @"\.txt"));
        Assert.Equal(["[Error] broken"], LinesOf(Name + @"_errors\.txt"));
        Assert.Equal(["slow"], LinesOf(Name + @"_performance\.txt"));
    }

    [Theory]
    [InlineData(-1, "")]
    [InlineData(0, "")]
    [InlineData(1, @"_([01]?\d|2[0-3])")]
    [InlineData(23, "_[01]")]
    [InlineData(24, "")]
    public void Only_one_to_23_hours_split_a_day(int hourGrouping, string suffix)
    {
        // A grouping of 23 fits whole division of the hour: 22 / 23 = 0 and 23 / 23 = 1, hence
        // "_[01]".
        Log.SetLogFile(Path.Combine(_folder, "lobby.txt"), hourGrouping);

        Assert.Single(LinesOf(Name + suffix + @"\.txt"));
    }

    [Fact]
    public void A_folder_is_rejected_as_the_log_file()
    {
        // The trailing slash leaves the path without a file name.
        Log.SetLogFile(_folder + "/", 0);
        Log.Info("nowhere");

        Assert.Empty(Directory.GetFiles(_folder));
    }

    [Fact]
    public void Lines_are_lost_only_for_as_long_as_the_folder_cannot_be_written()
    {
        var logs = Path.Combine(_folder, "logs");
        File.WriteAllText(logs, "in the way");
        Log.SetLogFile(Path.Combine(logs, "lobby.txt"), 0);
        for (var i = 0; i < 2; i++)
        {
            // A plain file holds the folder's name, so this write fails. The line must not be
            // queued, as only "kept" may appear afterwards; the second round shows that recovery
            // works repeatedly.
            Log.Info("lost");
            File.Delete(logs);
            Log.Info("kept");
            Assert.Equal(["kept"], LinesOf(Name + @"\.txt"));

            Directory.Delete(logs, true);
            File.WriteAllText(logs, "in the way");
        }
    }

    private string[] LinesOf(string pattern)
    {
        var files = Directory.GetFiles(_folder, "*", SearchOption.AllDirectories);
        // Fails on no match as well as on several. The anchors keep the main file's pattern from
        // also matching the "_errors" and "_performance" files.
        return File.ReadAllLines(Assert.Single(files, file => Regex.IsMatch(Path.GetFileName(file), "^" + pattern + "$")));
    }
}
