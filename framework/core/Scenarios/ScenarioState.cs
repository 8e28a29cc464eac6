namespace Vek.Core.Scenarios;

/// <summary>The states of the connection scenario, and the numbers in which <see cref="EpisodeEvent"/> speaks of any scenario.</summary>
public enum ScenarioState
{
    Idle = 0,
    MasterServer = 1,
    ChooseLobbyServer = 2,
    ConnectLobbyServer = 3,
    EstablishLobbyEncryption = 4,
    EstablishLobbyHandShake = 5,
    AuthrorizedOnLobbyServer = 6,
    LobbyServerVisiting = 7,
    DisconnectFromLobbyServer = 8,
    ConnectBattleServer = 9,
    EstablishGameEncryption = 10,
    EstablishBattleHandShake = 11,
    AuthrorizedOnBattleServer = 12,
    JoinRoomOnBattleServer = 13,
    GameServerVisiting = 14,
}
