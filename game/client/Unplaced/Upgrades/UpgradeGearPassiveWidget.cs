using Grimtread.Model.Equipment;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Upgrades;

/// <summary>A gear's passive effect, or the lock in its place.</summary>
public sealed class UpgradeGearPassiveWidget : Component
{
    public required SceneObject Locked { get; init; }

    public required SceneObject Progress { get; init; }

    /// <summary>Whether the lock covers the whole widget and hides the progress.</summary>
    public bool MaxSize { get; init; }

    public GearConfig? Gear { get; private set; }

    public void SetLocked()
    {
        Gear = null;
        Locked.SetActive(true);
        if (MaxSize)
            Progress.SetActive(false);
    }

    public void Configurate(GearConfig gear)
    {
        Gear = gear;
        Locked.SetActive(false);
    }
}

/// <summary>Holds the UI elements of a gear's perk.</summary>
public sealed class UpgradeGearPerkWidget : Component
{
    public required SceneObject Locked { get; init; }

    public required Text Description { get; init; }
}
