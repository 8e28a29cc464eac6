using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>Holds the UI elements of a vehicle's rank bar.</summary>
public sealed class VehicleRankWidget : Component
{
    public required Text LabelTrophies { get; init; }

    public required Text LabelRank { get; init; }

    public required Image ImageFill { get; init; }

    public required Image ImageIcon { get; init; }

    public float MaxWidth { get; init; }
}
