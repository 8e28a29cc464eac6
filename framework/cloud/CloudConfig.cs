namespace Vek.Cloud;

/// <summary>What clients and servers of the cloud layer agree on.</summary>
public static class CloudConfig
{
    /// <summary>Milliseconds.</summary>
    public static class Common
    {
        /// <summary>A player in a battle who is silent for longer is disconnected.</summary>
        public const long KickOutBattleTimeout = 10_000;

        /// <summary>The same in the lobby.</summary>
        public const long KickOutLobbyTimeout = 60_000;

        /// <summary>The client's pause between two pings.</summary>
        public static long PingPeriodTimestamp { get; set; } = 400;
    }

    public static class Room
    {
        public const int MaxPlayersLimit = 32;
        public const int MaxPlayersDefault = 8;
    }

    public static class Simulation
    {
        /// <summary>Milliseconds between two ticks of a battle.</summary>
        public const long UpdateTimestamp = 33;
    }

    public static class MasterServer
    {
        /// <summary>Where the client asks for lobby servers.</summary>
        public static string Gate { get; set; } = string.Empty;
    }
}
