using Grimtread.Client.Battle.Lifecycle;
using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>Gives the battle to the parts of its scene, which are older than it.</summary>
public sealed class BattleCreatedEvent(BattleSession battle) : Event
{
    public BattleSession Battle => battle;
}
