namespace Grimtread.Server.Battle.Room;

public interface IWinConditions
{
    /// <summary>True from the moment the battle has ended. A finished room admits no peer and ends once it is empty.</summary>
    bool IsFinished { get; }
}
