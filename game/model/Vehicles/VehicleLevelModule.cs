namespace Grimtread.Model.Vehicles;

/// <summary>How far a vehicle has come with its experience: the level that is shown, and the talents it allows.</summary>
public sealed class VehicleLevelModule
{
    private readonly VehicleConfig.Identifier _identifier;
    private readonly List<short> _talents;

    /// <param name="talents">Those that the vehicle's tree does not have are left out.</param>
    public VehicleLevelModule(VehicleConfig.Identifier identifier, int experience, IEnumerable<short>? talents)
    {
        _identifier = identifier;
        Experience = experience;
        var tree = Application.Get<VehicleTalentsConfigStorage>().GetConfig(identifier);
        _talents = [.. (talents ?? []).Where(id => tree != null && tree.TalentsMap.ContainsKey(id))];
        Recalculate();
    }

    public int Experience { get; }

    public bool IsMax { get; private set; }

    /// <summary>From 0.</summary>
    public int LevelIndex { get; private set; }

    public int Level => LevelIndex + 1;

    /// <summary>From 0 to 1, within the level.</summary>
    public float LevelProgress { get; private set; }

    /// <summary>Experience won within the level.</summary>
    public int ExpMin { get; private set; }

    /// <summary>Experience that the level takes.</summary>
    public int ExpMax { get; private set; }

    /// <summary>One point for each level above the first.</summary>
    public int TalentsTotal => LevelIndex;

    public int TalentsLeft => Math.Max(0, LevelIndex - _talents.Count);

    public List<short> Talents => [.. _talents];

    /// <summary>The local player's vehicle, with experience that is won but not booked yet. Without such a vehicle: its start.</summary>
    public static VehicleLevelModule ForHero(VehicleConfig.Identifier identifier, int addExp) =>
        LocalPlayer.Current.FindVehicleSlot(identifier) is { } slot
            ? new VehicleLevelModule(identifier, slot.Experience + addExp, slot.Talents)
            : new VehicleLevelModule(identifier, 0, null);

    /// <summary>A vehicle without levels stays at the start of its first.</summary>
    public void Recalculate()
    {
        var levels = Application.Get<VehicleConfigStorage>().GetConfig(_identifier)?.Levels ?? [];
        IsMax = levels.Count > 0 && Experience >= levels.Max();
        var start = 0;
        for (var i = 0; i < levels.Count; i++)
        {
            LevelIndex = i;
            ExpMin = Experience - start;
            ExpMax = levels[i] - start;
            LevelProgress = IsMax ? 1 : Math.Clamp((float)ExpMin / ExpMax, 0, 1);
            if (Experience < levels[i])
                return;

            start = levels[i];
        }
    }
}
