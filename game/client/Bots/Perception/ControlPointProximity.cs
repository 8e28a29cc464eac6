namespace Grimtread.Client.Bots.Perception;

/// <summary>The distance band of the nearest control point.</summary>
public enum ControlPointProximity
{
    TooFar = 0,
    InViewRange = 1,
    InNearRange = 2,
}
