using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;
using Vek.Cloud.Server;
using Vek.Core.Settings;
using Vek.Simulation.Servers;

namespace Grimtread.ServerApp;

/// <summary>Fills <see cref="ServerConfig"/> from a file that has the same groups, in lower case: <c>{"engine": {"battle": {"udp_port": 4040}}}</c>.</summary>
internal static class SettingsFile
{
    private static readonly JsonSerializerSettings Format = new()
    {
        ContractResolver = new DefaultContractResolver { NamingStrategy = new SnakeCaseNamingStrategy() },
        MissingMemberHandling = MissingMemberHandling.Error, // a misspelt setting must not go unnoticed
    };

    /// <summary>What the command line says goes before the file.</summary>
    public static void Apply(Options options)
    {
        JsonConvert.PopulateObject(File.ReadAllText(options.SettingsPath), new Groups(), Format);
        if (options.Port is { } port)
            (options.ServerType == ServerApplicationType.LobbyServer ? ServerConfig.Engine.Lobby : ServerConfig.Engine.Battle).UdpPort = port;

        if (options.Environment != "development" && SharedSecrets.Current.AreDevelopmentValues)
            throw new InvalidOperationException(
                $"These keys are only for development, everybody can read them: name a file with others in {SharedSecrets.FileVariable}.");
    }

    private sealed class Groups
    {
        public ServerConfig.EngineSettings Engine => ServerConfig.Engine;

        public ServerConfig.LimbSettings Limb => ServerConfig.Limb;

        public ServerConfig.LobbyServerSettings LobbyServer => ServerConfig.LobbyServer;

        public ServerConfig.BattleServerSettings BattleServer => ServerConfig.BattleServer;

        public ServerConfig.LocalModeSettings LocalMode => ServerConfig.LocalMode;

        public MasterServerGroup MasterServer { get; } = new();
    }

    private sealed class MasterServerGroup
    {
        public ServerConfig.GateSettings Gate => ServerConfig.MasterServer.Gate;
    }
}
