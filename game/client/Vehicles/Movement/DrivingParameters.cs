namespace Grimtread.Client.Vehicles.Movement;

/// <summary>The driving values of one physics step. Distances are units, times seconds, angles degrees.</summary>
public readonly record struct DrivingParameters
{
    /// <summary>Distance from the centre to the front axle.</summary>
    public required float FrontWheelOffset { get; init; }

    /// <summary>Half the track width.</summary>
    public required float SideWheelOffset { get; init; }

    public required float RearWheelOffset { get; init; }

    public required float ForwardMaxSpeed { get; init; }

    public required float RearMaxSpeed { get; init; }

    public required float Acceleration { get; init; }

    /// <summary>Extra deceleration while the body still moves against the wanted direction.</summary>
    public required float ChangeDirAcceleration { get; init; }

    public required float Braking { get; init; }

    public required float SideFriction { get; init; }

    /// <summary>The share of the remaining turn that is made in a second.</summary>
    public required float SteeringLerp { get; init; }

    public required float MaxAngularSpeed { get; init; }

    public required float MaxSteeringAngle { get; init; }

    /// <summary>The game-speed coefficient; 1 is normal speed.</summary>
    public required float SpeedCoef { get; init; }

    public required bool IsInMoveZone { get; init; }

    /// <summary>Whether the body has wheels: it can't turn on the spot and keeps its speed in sharp turns.</summary>
    public bool IsWheeled { get; init; }

    /// <summary>Whether the body loses grip in a move zone, so that its velocity can only change slowly.</summary>
    public bool SkidsInMoveZone { get; init; }
}
