using Grimtread.Model.Loading;
using Vek.Cloud;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Logging;
using Vek.Simulation.Servers;

namespace Grimtread.Model;

/// <summary>
/// The identity of the running process, set once at start-up before anything is loaded, and the access point for all configs.
/// </summary>
public static class Application
{
    private static Environment _environment = Environment.Beta;

    /// <summary>The code's version; each version has its own config files.</summary>
    public static int Version { get; set; }

    /// <summary>The environment. Setting it also sets the client's master server address.</summary>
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
    /// Returns the config storage for a user category. A file shared by all categories always comes from category A. Returns null only if
    /// the process has never created its storages.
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
