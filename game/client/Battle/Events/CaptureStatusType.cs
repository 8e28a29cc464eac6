namespace Grimtread.Client.Battle.Events;

/// <summary>The holder of a control point, relative to the local player's team.</summary>
public enum CaptureStatusType
{
    Neutral = 0,
    Ally = 1,
    Enemy = 2,
}
