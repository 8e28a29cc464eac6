/*
 * Holds two preset positions for a stat row and moves the row to either on request; its transform
 * must be a RectTransform, or the cast throws.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Upgrades;

/// <summary>Moves a gear's stat row between two anchored positions.</summary>
public sealed class UpgradeGearStatAligment : Component
{
    public Vector2 Position1 { get; init; }

    public Vector2 Position2 { get; init; }

    public void AligmentPosition1() => ((RectTransform)Transform).AnchoredPosition = Position1;

    public void AligmentPosition2() => ((RectTransform)Transform).AnchoredPosition = Position2;
}
