using Vek.Cloud.Server;

namespace Grimtread.Server.Battle.Room;

/// <summary>Runs one game modifier in a room, next to the game mode.</summary>
public interface IGameModifierComponent : IContextComponent
{
    void OnBattlePrepare();

    void OnBattleStart();
}
