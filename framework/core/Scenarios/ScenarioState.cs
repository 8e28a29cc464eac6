namespace Vek.Core.Scenarios;

/// <summary>States of the connection scenario. <see cref="EpisodeEvent"/> also casts the states of other scenarios to this type.</summary>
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
