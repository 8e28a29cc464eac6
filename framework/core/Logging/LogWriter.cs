using System.Globalization;

namespace Vek.Core.Logging;

/// <summary>Appends log lines to dated files. The file is reopened for each line, so it can roll over at any time.</summary>
internal static class LogWriter
{
    private static readonly Lock Sync = new();

    private static bool _available;
    private static bool _isFailing;
    private static string _fileExtension = "";
    private static string _fileName = "";
    private static string _folderPath = "";
    private static string _logPrefix = "";
    private static int _hourGrouping;

    public static void SetLogFile(string log, int hourGrouping)
    {
        lock (Sync)
        {
            _hourGrouping = hourGrouping;
            var folder = FolderOf(log);
            if (folder == null)
            {
                Console.Error.WriteLine("[Error] Can not retrive directory info");
                return;
            }

            if (folder.Length == 0 || Path.GetFileNameWithoutExtension(log).Length == 0)
            {
                Console.Error.WriteLine("[Error] Folder path or file name not valid");
                return;
            }

            _logPrefix = DateTime.Now.ToString("dd_MM_yyyy_HH_mm_ss", CultureInfo.InvariantCulture);
            _folderPath = folder;
            _fileName = Path.GetFileNameWithoutExtension(log);
            _fileExtension = Path.GetExtension(log);
            (_available, _isFailing) = (true, false);
            TryAppend("", "Start using log file");
        }
    }

    public static void Write(string text, LogType type)
    {
        lock (Sync)
        {
            if (!_available)
                return;

            TryAppend("", text);
            if (type == LogType.Error && Log.UseSeparatedErrorFile)
                TryAppend("_errors", text);

            if (type == LogType.Performance && Log.UsePerformanceFile)
                TryAppend("_performance", text);
        }
    }

    private static string? FolderOf(string log) => log.Length == 0 ? null : Path.GetDirectoryName(Path.GetFullPath(log));

    private static string PathOf(string companion)
    {
        var now = DateTime.Now;
        var date = now.ToString("dd.MM.yyyy", CultureInfo.InvariantCulture);
        var hours = _hourGrouping is >= 1 and <= 23 ? "_" + (now.Hour / _hourGrouping).ToString(CultureInfo.InvariantCulture) : "";
        return Path.Combine(_folderPath, $"{_fileName}_from_{_logPrefix}_date_{date}{hours}{companion}{_fileExtension}");
    }

    /// <summary>
    /// Appends a line. An I/O error such as a full disk drops the line instead of throwing, and only the first one in a row is reported.
    /// </summary>
    private static void TryAppend(string companion, string line)
    {
        var file = PathOf(companion);
        try
        {
            Append(file, line + Environment.NewLine);
            _isFailing = false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            if (!_isFailing)
            {
                Console.Error.WriteLine("[Error] can not write to selected file = " + file);
                Console.Error.WriteLine("[Error] " + exception.Message);
            }

            _isFailing = true;
        }
    }

    private static void Append(string file, string text)
    {
        try
        {
            File.AppendAllText(file, text);
        }
        catch (DirectoryNotFoundException)
        {
            Directory.CreateDirectory(_folderPath);
            File.AppendAllText(file, text);
        }
    }
}
