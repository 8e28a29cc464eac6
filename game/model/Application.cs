using Grimtread.Model.Loading;
using Vek.Cloud;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Logging;
using Vek.Simulation.Servers;

namespace Grimtread.Model;

/// <summary>What the running process is, told once at its start before anything is loaded, and its way to every configuration.</summary>
public static class Application
{
    private static Environment _environment = Environment.Beta;

    /// <summary>Of the code. Each has its own configuration files.</summary>
    public static int Version { get; set; }

    /// <summary>Also tells the client where to ask for servers.</summary>
    public static Environment Environment
    {
        get => _environment;
        set
        {
            _environment = value;
            CloudConfig.MasterServer.Gate = $"{GlobalConfig.GetApiGate(value, Deployment)}/{value.GetDescription()}/master/client";
        }
    }

    public static Deployment Deployment { get; set; } = Deployment.A;

    public static ServerApplicationType ServerType { get; set; } = ServerApplicationType.LobbyServer;

    public static T Get<T>() where T : class, IConfigStorage => Get<T>(UserCategory.A);

    /// <summary>
    /// The storage that serves this category of players. A file that is the same for all is that of the first category, whatever was asked
    /// for. Null only in a process that never made its storages.
    /// </summary>
    public static T Get<T>(UserCategory userCategory) where T : class, IConfigStorage
    {
        var storages = ConfigStorageCollection.Instance;
        if (userCategory != UserCategory.A && IsOnlyOne<T>())
        {
            Log.Error("Permitted only default user category " + typeof(T).FullName + " " + userCategory.GetName());
            userCategory = UserCategory.A;
        }

        var collector = storages.GetStorageCollector(userCategory) ?? storages.GetStorageCollector(UserCategory.A);
        return collector?.GetStorage<T>()!;
    }

    private static bool IsOnlyOne<T>() where T : IConfigStorage => Get<RemoteConfigVersionStorage>()?.IsOnlyOne<T>() ?? true;
}
