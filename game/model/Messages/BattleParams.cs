using Grimtread.Model.Abilities;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Messages;

namespace Grimtread.Model.Messages;

/// <summary>An ability id in one byte. Undefined is read back as a number that no ability has.</summary>
public sealed class AbilityIdentifierParam(bool isOptional = false)
    : GenericByteParam<AbilityConfig.Identifier>(AbilityConfig.Identifier.Undefined, isOptional);

public sealed class ResourceInfoTypeParam(bool isOptional = false)
    : GenericByteParam<ResourceInfoTypeParam.InfoType>(InfoType.Prepare, isOptional)
{
    public enum InfoType : byte
    {
        /// <summary>Resources will drop soon.</summary>
        Prepare = 0,

        Spawned = 1,
    }
}

public sealed class CharacterScoreParam : ParamsCollection
{
    public readonly IntParam OwnerId = new();
    public readonly IntParam CharacterId = new();
    public readonly ShortParam Score = new();
}

public sealed class TeamScoreParam : ParamsCollection
{
    public readonly ByteParam TeamIndex = new();
    public readonly ShortParam Score = new();
}

/// <summary>A team's progress towards summoning an NPC assistant.</summary>
public sealed class NpcAssistantParam : ParamsCollection
{
    public readonly ByteParam TeamIndex = new();
    public readonly ShortParam Score = new();
    public readonly ShortParam Pending = new();
    public readonly ShortParam Require = new();
}

internal static class BattleParams
{
    /// <summary>Creates a parameter for a point of the battle plane.</summary>
    public static ShortVector2Param Position(bool isOptional = false) =>
        new(Converters.PositionConverter, Converters.PositionConverter, isOptional);
}
