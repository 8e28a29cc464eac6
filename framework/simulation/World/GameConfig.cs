namespace Vek.Simulation.World;

/// <summary>Simulation settings that the game can tune. Shared by all worlds in the process.</summary>
public static class GameConfig
{
    public static class GameWorld
    {
        /// <summary>The tick duration in seconds above which an error is logged.</summary>
        public static float MaxUpdatePeriod { get; set; } = 0.5f;
    }

    /// <summary>Config IDs of the collectables with special handling.</summary>
    public static class Collectables
    {
        /// <summary>Config ID of health, which only damaged characters can pick up.</summary>
        public static int HealthConfigId { get; set; } = 2;

        /// <summary>Config ID of the booster, which can be picked up only while the ability isn't fully charged.</summary>
        public static int BoosterConfigId { get; set; } = 3;

        public static int PointsConfigId { get; set; } = 4;
    }

    public static class Network
    {
        /// <summary>Lag thresholds for letting a client move its own vehicle. Between the two, the trust state doesn't change.</summary>
        public static class TrustBehaviour
        {
            /// <summary>Milliseconds of lag below which a character becomes trusted.</summary>
            public static int MinPing { get; set; } = 130;

            /// <summary>Milliseconds of lag above which a character is no longer trusted.</summary>
            public static int MaxPing { get; set; } = 180;
        }

        public static class Extrapolation
        {
            /// <summary>Seconds by which the shooter's position is extrapolated to find a shot's start.</summary>
            public static float ShootTime { get; set; } = 0.08f;
        }
    }

    /// <summary>Client-side interpolation and extrapolation settings.</summary>
    public static class Synchronization
    {
        /// <summary>The maximum time in seconds by which a character's position is extrapolated.</summary>
        public static float MaxLagExtrapolation { get; set; } = 0.2f;

        /// <summary>Seconds without updates after which a character snaps to its next position instead of interpolating.</summary>
        public static float CharacterTeleportTimeout { get; set; } = 1.5f;

        /// <summary>Multiplier of the extrapolated distance.</summary>
        public static float ExtrapolationForce { get; set; } = 1.5f;

        /// <summary>The offset from the server's start position below which a bullet's view isn't corrected.</summary>
        public static float MinStrafe { get; set; } = 0.2f;

        /// <summary>The maximum offset of a bullet's view from the server's start position.</summary>
        public static float MaxStrafe { get; set; } = 2;
    }
}
