using Vek.Cloud.Server;

namespace Grimtread.Server.Hosting;

/// <summary>Settings of the game's own server components; the framework's are in <see cref="ServerConfig"/>.</summary>
public static class GameServerConfig
{
    /// <summary>The master server's endpoints for the running environment.</summary>
    public static class Master
    {
        /// <summary>Whether lobby and battle servers report the health of their machine. Read when a server starts.</summary>
        public static bool HealthInform { get; set; }

        public static bool IsConfigured => HealthSet.Length > 0;

        public static string HealthSet => ServerConfig.MasterServer.Gate.HealthSet;

        public static string LobbyServerGet => ServerConfig.MasterServer.Gate.LobbyServerGet;
    }

    public static class Gameplay
    {
        /// <summary>Milliseconds that a battle room waits for missing players.</summary>
        public const long TimeToRoomJoin = 5000;
    }

    public static class Authorization
    {
        /// <summary>The maximum number of concurrent logins in one process.</summary>
        public const int MaxSimultaneous = 100;
    }
}
