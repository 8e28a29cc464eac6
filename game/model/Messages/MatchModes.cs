using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>What a battle is about.</summary>
public enum GameMode : short
{
    Undefined = -1,
    ResourceHunting = 0,
    BaseDestroy = 1,
    Tutorial = 2,
    Convoy = 4,
    Trial = 5,
    ControlPoints = 7,
    TeamDeathmatch = 10,
    ControlSectors = 11,
    ControlSectorsTutorial = 12,
    BattleRoyal = 13,
    BattleRoyalTutorial = 14,
    BattleIO = 15,
    BattleIOTutorial = 16,
}

/// <summary>What a battle has on top of its mode.</summary>
public enum GameModifier : byte
{
    Undefined = 0,
    NpcAssistant = 1,
    NpcBoss = 2,
    AreaBombardment = 10,
    AreaHealing = 11,
    AreaAcceleration = 12,
    ItemRage = 20,
    ItemCharging = 21,
    ItemHealing = 22,
    ItemAcceleration = 23,
}

/// <summary>How many players find a battle together.</summary>
public enum TeamMode : byte
{
    Undefined = 0,
    Single = 1,
    Couple = 2,
    Triple = 4,
}

public sealed class GameModeParam(bool isOptional) : GenericShortParam<GameMode>(GameMode.Undefined, isOptional)
{
    public GameModeParam()
        : this(false)
    {
    }
}

public sealed class GameModifierParam(bool isOptional) : GenericShortParam<GameModifier>(GameModifier.Undefined, isOptional)
{
    public GameModifierParam()
        : this(false)
    {
    }
}

/// <summary>Single until it is cleaned, then Undefined.</summary>
public sealed class TeamModeParam(bool isOptional) : GenericShortParam<TeamMode>(TeamMode.Single, isOptional)
{
    public TeamModeParam()
        : this(false)
    {
    }
}
