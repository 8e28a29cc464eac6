using Vek.Core.Events;

namespace Grimtread.Client.App.Loading;

// SHELL(flow)
public sealed class GameNeedUpdateEvent(GameNeedUpdateEvent.Type variation) : Event
{
    public enum Type
    {
        Required = 0,
        Optional = 1,
    }

    public Type Variation { get; } = variation;
}
