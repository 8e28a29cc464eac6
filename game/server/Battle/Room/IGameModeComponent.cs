using Vek.Cloud.Server;

namespace Grimtread.Server.Battle.Room;

/// <summary>Runs one game mode in a room. Created when the battle is prepared, after the first peers were bound.</summary>
public interface IGameModeComponent : IContextComponent
{
    IWinConditions Conditions { get; }

    void OnBattlePrepare();

    void OnBattleStart();
}
