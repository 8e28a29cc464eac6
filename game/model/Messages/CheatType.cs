namespace Grimtread.Model.Messages;

/// <summary>The cheats that a developer can request in the lobby or in a battle.</summary>
public enum CheatType : byte
{
    LobbyOpenAll = 0,
    LobbyAddCoins = 1,
    LobbyAddTrophies = 2,
    LobbyAddExp = 3,
    LobbyReset = 4,
    BattleDie = 5,
    BattleImmortal = 6,
    BattleKillAll = 7,
    BattleInfAbility = 8,
    BattleUltraDamage = 9,
}
