using Vek.Core.Geometry;

namespace Grimtread.Client.Battle.Input;

/// <summary>
/// A reading of a stick. One instance is shared between the joystick that overwrites it each frame and its readers; null stands for a
/// released stick.
/// </summary>
public sealed class InputState
{
    /// <summary>The direction on the battle plane. Assigning zero keeps the previous direction.</summary>
    public Vector2 Direction
    {
        get;
        set => field = value.IsZero ? field : value;
    }

    /// <summary>The deflection in absolute units; 1 for a key.</summary>
    public float AbsoluteAmplitude { get; set; }

    /// <summary>The deflection relative to the stick's radius.</summary>
    public float RelativeAmplitude { get; set; }

    /// <summary>The stick is held inside its dead zone.</summary>
    public bool InDeathZone { get; set; }

    /// <summary>The stick was tapped like a button.</summary>
    public bool AsButton { get; set; }
}
