namespace Vek.Core.Scheduling;

/// <summary>The three phases of a frame in which the client scheduler runs.</summary>
public enum TickType
{
    Update = 0,
    FixedUpdate = 1,
    LateUpdate = 2,
}
