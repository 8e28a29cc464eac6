namespace Vek.Simulation.World;

/// <summary>What the game tunes about the simulation, for every world of the process.</summary>
public static class GameConfig
{
    public static class GameWorld
    {
        /// <summary>Seconds after which a tick is reported as late.</summary>
        public static float MaxUpdatePeriod { get; set; } = 0.5f;
    }

    /// <summary>Which collectables ask something of their collector, by the id of their configuration.</summary>
    public static class Collectables
    {
        /// <summary>Only for the damaged.</summary>
        public static int HealthConfigId { get; set; } = 2;

        /// <summary>Only for those whose ability is not charged yet.</summary>
        public static int BoosterConfigId { get; set; } = 3;

        public static int PointsConfigId { get; set; } = 4;
    }

    public static class Network
    {
        /// <summary>Whose vehicle moves as its own client says. Between the two nothing changes.</summary>
        public static class TrustBehaviour
        {
            /// <summary>Milliseconds of lag below which a character becomes trusted.</summary>
            public static int MinPing { get; set; } = 130;

            /// <summary>Milliseconds of lag above which it loses that trust.</summary>
            public static int MaxPing { get; set; } = 180;
        }

        public static class Extrapolation
        {
            /// <summary>Seconds by which a shot starts ahead of where the server last saw the shooter.</summary>
            public static float ShootTime { get; set; } = 0.08f;
        }
    }

    /// <summary>How clients show what the server says.</summary>
    public static class Synchronization
    {
        /// <summary>Seconds that a character is at most shown ahead of where the server saw it.</summary>
        public static float MaxLagExtrapolation { get; set; } = 0.2f;

        /// <summary>Seconds of silence after which a character no longer glides to its place but jumps there.</summary>
        public static float CharacterTeleportTimeout { get; set; } = 1.5f;

        /// <summary>Stretches the way ahead.</summary>
        public static float ExtrapolationForce { get; set; } = 1.5f;

        /// <summary>A bullet that is seen to start this little beside the server's stays there.</summary>
        public static float MinStrafe { get; set; } = 0.2f;

        /// <summary>No bullet is seen to start farther beside the server's.</summary>
        public static float MaxStrafe { get; set; } = 2;
    }
}
