using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>Debug text to show above a bot.</summary>
public sealed class BotVisibleDebugEvent(string debugInfo, int characterId) : Event
{
    public string DebugInfo => debugInfo;

    public int CharacterId => characterId;
}
