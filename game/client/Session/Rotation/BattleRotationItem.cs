using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.Rules;
using Vek.Core.Collections;
using Vek.Core.Time;

namespace Grimtread.Client.Session.Rotation;

/// <summary>A battle on offer: its mode, map, team mode and modifier. Timestamps are global milliseconds.</summary>
public sealed class BattleRotationItem
{
    public bool IsAvailable { get; set; }

    public bool IsDummy { get; set; }

    public GameMode GameMode { get; set; }

    public GameModifier GameModifier { get; set; }

    public TeamMode TeamMode { get; set; }

    /// <summary>The map, or Undefined for any map of the mode.</summary>
    public MapConfig.Identifier MapIdentifier { get; set; }

    public long EndTimestamp { get; set; }

    public long CreatedTimestamp { get; set; }

    public long ActivateTimestamp { get; set; }

    public int ModeIndex { get; set; }

    public int SlotIndex { get; set; }

    public bool IsNew { get; set; }

    public long Identifier => CreatedTimestamp;

    public GameConfigModel.GameModeModelBase GameModeModel => Application.Get<GameConfigStorage>().GetGameMode(GameMode);

    /// <summary>The maps of the mode. The survival modes have their own, although they share the other settings of another mode.</summary>
    public List<MapConfig.Identifier> Maps => GameMode switch
    {
        GameMode.BattleIO or GameMode.BattleIOTutorial => GameConfigStorage.ConfigModel.BattleIO.Maps,
        GameMode.BattleRoyal or GameMode.BattleRoyalTutorial => GameConfigStorage.ConfigModel.BattleRoyal.Maps,
        _ => GameModeModel.Maps,
    } ?? [];

    public float SecondsLeft => SecondsUntil(EndTimestamp);

    public float SecondsToStart => SecondsUntil(ActivateTimestamp);

    public int TrophiesNeeded => 0;

    /// <summary>Returns a copy that is not marked as new.</summary>
    public BattleRotationItem Clone()
    {
        var copy = (BattleRotationItem)MemberwiseClone();
        copy.IsNew = false;
        return copy;
    }

    /// <summary>Replaces an undefined map by a random one of the mode.</summary>
    public void ValidateMap()
    {
        if (MapIdentifier == MapConfig.Identifier.Undefined && Maps is { Count: > 0 } maps)
            MapIdentifier = maps.Random();
    }

    private static float SecondsUntil(long timestamp) => Math.Max((timestamp - TimeInfo.GlobalTimestamp) / 1000f, 0);
}
