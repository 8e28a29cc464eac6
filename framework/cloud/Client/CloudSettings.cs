using System.Diagnostics.CodeAnalysis;
using Vek.Cloud.Rooms;
using Vek.Core.Logging;
using Vek.Core.Settings;

namespace Vek.Cloud.Client;

/// <summary>The first step of the connection chain, and the settings that this step needs.</summary>
public sealed class CloudSettings
{
    /// <summary>The application identifier that is sent when the caller specifies no other.</summary>
    public const string TestApplicationIdentifier = "vek-test";

    public enum ScenarioInstruction
    {
        ConnectMasterServer = 0,
        ConnectLobbyServer = 1,
        ConnectGameServer = 2,

        /// <summary>Starts at the master server and ends once a lobby server is chosen.</summary>
        ChooseLobbyServer = 3,
    }

    /// <summary>The application's identifier. Setting null or an empty string stores <see cref="TestApplicationIdentifier"/>.</summary>
    [AllowNull]
    public string ApplicationIdentifier
    {
        get;
        set => field = string.IsNullOrEmpty(value) ? TestApplicationIdentifier : value;
    } = TestApplicationIdentifier;

    public string? ServerName { get; set; }

    public ConnectionUserData? UserData { get; set; }

    public int ClientVersion { get; set; }

    public ScenarioInstruction Instruction { get; set; }

    public IConnectionConfig[]? CustomLobbyServers { get; set; }

    public IConnectionConfig? CustomGameServer { get; set; }

    public RoomPassport? CustomGameRoomPassport { get; set; }

    /// <summary>The first of <see cref="CustomLobbyServers"/>, or null.</summary>
    public IConnectionConfig? CurrentLobbyServer => CustomLobbyServers?.FirstOrDefault();

    public static CloudSettings Default(string? applicationIdentifier, ScenarioInstruction instruction) =>
        Default(applicationIdentifier, string.Empty, 0, null, instruction);

    public static CloudSettings Default(
        string? applicationIdentifier,
        string? serverName,
        int clientVersion,
        ConnectionUserData? userData,
        ScenarioInstruction instruction) =>
        new()
        {
            ApplicationIdentifier = applicationIdentifier,
            ServerName = serverName,
            ClientVersion = clientVersion,
            UserData = userData,
            Instruction = instruction,
        };

    /// <summary>Settings that start at the given lobby server, or at the master server when it is null.</summary>
    public static CloudSettings DirectlyLobbyServer(
        IConnectionConfig? lobbyServer, string? applicationIdentifier, string? serverName, int clientVersion) =>
        DirectlyLobbyServer(lobbyServer == null ? null : [lobbyServer], applicationIdentifier, serverName, clientVersion);

    /// <summary>Settings that start at the first of the given lobby servers, or at the master server when the list is null.</summary>
    public static CloudSettings DirectlyLobbyServer(
        List<IConnectionConfig>? lobbyServers, string? applicationIdentifier, string? serverName, int clientVersion)
    {
        var settings = Default(applicationIdentifier, serverName, clientVersion, null, ScenarioInstruction.ConnectMasterServer);
        if (lobbyServers == null)
        {
            Log.Info("Can not create directy lobby server scenario config");
            return settings;
        }

        settings.Instruction = ScenarioInstruction.ConnectLobbyServer;
        settings.CustomLobbyServers = [.. lobbyServers];
        return settings;
    }

    /// <summary>Settings that start at the given battle server, or at the master server when server or passport is null.</summary>
    public static CloudSettings DirectlyGameServer(IConnectionConfig? gameServer, RoomPassport? passport, string? applicationIdentifier)
    {
        if (gameServer == null || passport == null)
        {
            Log.Info("Can not create directy game server scenario config");
            return Default(applicationIdentifier, ScenarioInstruction.ConnectMasterServer);
        }

        return new CloudSettings
        {
            ApplicationIdentifier = applicationIdentifier,
            Instruction = ScenarioInstruction.ConnectGameServer,
            CustomGameServer = gameServer,
            CustomGameRoomPassport = passport,
        };
    }
}
