namespace Grimtread.Model.Vehicles;

/// <summary>Computes a vehicle's displayed level and its talent points from its experience.</summary>
public sealed class VehicleLevelModule
{
    private readonly VehicleConfig.Identifier _identifier;
    private readonly List<short> _talents;

    /// <param name="talents">The chosen talents. Those not in the vehicle's tree come from another release and don't count.</param>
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

    /// <summary>The zero-based level.</summary>
    public int LevelIndex { get; private set; }

    public int Level => LevelIndex + 1;

    /// <summary>Progress within the level, 0 to 1.</summary>
    public float LevelProgress { get; private set; }

    /// <summary>Experience gained within the level.</summary>
    public int ExpMin { get; private set; }

    /// <summary>Total experience that the level spans.</summary>
    public int ExpMax { get; private set; }

    /// <summary>The vehicle's talent points: one for each level above the first.</summary>
    public int TalentsTotal => LevelIndex;

    public int TalentsLeft => Math.Max(0, LevelIndex - _talents.Count);

    public List<short> Talents => [.. _talents];

    /// <summary>
    /// Returns the level of the local player's vehicle, with experience that isn't credited yet. Starts from 0 if the player doesn't have
    /// the vehicle.
    /// </summary>
    public static VehicleLevelModule ForHero(VehicleConfig.Identifier identifier, int addExp) =>
        LocalPlayer.Current.FindVehicleSlot(identifier) is { } slot
            ? new VehicleLevelModule(identifier, slot.Experience + addExp, slot.Talents)
            : new VehicleLevelModule(identifier, 0, null);

    /// <summary>Recomputes the level and progress. A vehicle without levels stays at the start of level 1.</summary>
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
