using Grimtread.Model.Equipment;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Lobby.Upgrades;

/// <summary>A gear's passive effect, or the lock in its place.</summary>
public sealed class UpgradeGearPassiveWidget : Component
{
    public required SceneObject Locked { get; init; }

    public required SceneObject Progress { get; init; }

    /// <summary>The lock takes the whole widget, so the progress hides behind it.</summary>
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

/// <summary>The parts of a gear's perk.</summary>
public sealed class UpgradeGearPerkWidget : Component
{
    public required SceneObject Locked { get; init; }

    public required Text Description { get; init; }
}
