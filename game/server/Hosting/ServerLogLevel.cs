using Grimtread.Model.Rules;
using Vek.Core.Logging;

namespace Grimtread.Server.Hosting;

/// <summary>The log level of a server process: the operator's or the game configuration's, whichever is higher.</summary>
public static class ServerLogLevel
{
    private static volatile int _requested;

    /// <summary>Changes the operator's level. Thread-safe.</summary>
    public static void Request(int level)
    {
        _requested = level;
        Apply();
    }

    /// <summary>Applies the current levels to the log.</summary>
    public static void Apply() => Log.Settings.LogLevel = Math.Max(_requested, GameConfigStorage.ConfigModel.Debug.ServerLogLevel);
}
