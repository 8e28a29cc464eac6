using Grimtread.Client.Battle.Lifecycle;
using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>The round has entered a state.</summary>
public sealed class RoundEvent(RoundState roundState) : Event
{
    public RoundState RoundState => roundState;
}
