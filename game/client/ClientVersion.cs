using System.Globalization;
using Grimtread.Model;
using Vek.Engine.Device;

namespace Grimtread.Client;

public static class ClientVersion
{
    /// <summary>The last number of the application's version: 57 for "1.0.57".</summary>
    public static int CodeVersion => DeviceInfo.ApplicationVersion.Split('.', StringSplitOptions.RemoveEmptyEntries) is [.., var last]
        ? int.Parse(last, CultureInfo.InvariantCulture)
        : 0;

    /// <summary>The version as the player sees it; it ends in "d" in the development environment.</summary>
    public static string VersionEnvironment => $"1.0.{CodeVersion}{(Application.Environment == Model.Environment.Development ? "d" : "")}";
}
