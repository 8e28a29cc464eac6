namespace Vek.Cloud;

/// <summary>Cloud layer settings shared by clients and servers.</summary>
public static class CloudConfig
{
    /// <summary>Timeouts and intervals in milliseconds.</summary>
    public static class Common
    {
        /// <summary>Milliseconds of inactivity after which a player in a battle is disconnected.</summary>
        public const long KickOutBattleTimeout = 10_000;

        /// <summary>Milliseconds of inactivity after which a player in the lobby is disconnected.</summary>
        public const long KickOutLobbyTimeout = 60_000;

        /// <summary>Milliseconds between the client's pings.</summary>
        public static long PingPeriodTimestamp { get; set; } = 400;
    }

    public static class Room
    {
        public const int MaxPlayersLimit = 32;
        public const int MaxPlayersDefault = 8;
    }

    public static class Simulation
    {
        /// <summary>The battle's tick interval in milliseconds.</summary>
        public const long UpdateTimestamp = 33;
    }

    public static class MasterServer
    {
        /// <summary>The URL from which the client requests the lobby server list.</summary>
        public static string Gate { get; set; } = string.Empty;
    }
}
