using Grimtread.Server.Battle.Room;

namespace Grimtread.Server.Battle.Modes;

/// <summary>
/// Win conditions for modes without a result, which the player simply leaves. They count as finished from the start, so their room admits
/// no late peer and ends as soon as it is empty.
/// </summary>
public sealed class OpenEndedWinConditions : IWinConditions
{
    public bool IsFinished => true;
}
