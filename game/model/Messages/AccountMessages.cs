using Grimtread.Model.MatchMaking;
using Vek.Cloud.Messages;
using Vek.Core.Identifiers;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

// Device ids and social account ids are login secrets: never log them, and accept an account only after its service has verified it.

/// <summary>The result of linking a social account to a profile.</summary>
public enum SocialBindingResult : byte
{
    Failed = 0,
    Completed = 1,
    NewProfileWillCreated = 2,
    NewProfileWillLoaded = 3,
    CanMerge = 4,
}

public sealed class AuthorizationRequest() : NetworkRequest<AuthorizationRequest>(LobbyRequestCode.Authorization)
{
    public readonly StringParam DeviceId = new();

    /// <summary>A <see cref="PlatformType"/>.</summary>
    public readonly ByteParam Platform = new();
    public readonly IntParam SessionId = new();

    /// <summary>Whether the player declines to rejoin an unfinished battle.</summary>
    public readonly BoolParam SkipRejoin = new();
    public readonly StringParam GoogleId = new(isOptional: true);
    public readonly StringParam AppleId = new(isOptional: true);
    public readonly StringParam FacebookId = new(isOptional: true);
    public readonly IntParam TestId = new();
    public readonly IntParam CategoryId = new();

    /// <summary>The <see cref="Vek.Core.Configuration.UserCategory"/>.</summary>
    public readonly IntParam CategoryIndex = new();
}

public sealed class AuthorizationResponse() : NetworkResponse<AuthorizationResponse>(LobbyRequestCode.Authorization)
{
    public readonly BoolParam IsAuthorized = new();

    /// <summary>Whether the server is busy, and the client should retry.</summary>
    public readonly BoolParam Queued = new();
    public readonly IntParam UserId = new(isOptional: true);
    public readonly StringParam ProfileFacebookId = new(isOptional: true);
    public readonly StringParam ProfileGoogleId = new(isOptional: true);
    public readonly StringParam ProfileAppleId = new(isOptional: true);
    public readonly BoolParam IsGameMaster = new(isOptional: true);
    public readonly BoolParam IsDeveloper = new(isOptional: true);

    /// <summary>The unfinished battle that the player can rejoin; <see cref="RejoinRoomPassport"/> admits them to it.</summary>
    public readonly JsonParam<MatchConfig> RejoinMatchConfig = new() { IsOptional = true };
    public readonly RoomPassportParam RejoinRoomPassport = new() { IsOptional = true };
}

/// <summary>Confirms that the client has received everything that it requested after the login.</summary>
public sealed class ClaimPostAuthorizationRequest()
    : NetworkRequest<ClaimPostAuthorizationRequest>(LobbyRequestCode.ClaimPostAuthorization);

/// <summary>Links a social account to the profile.</summary>
public sealed class AuthorizationBinderRequest() : NetworkRequest<AuthorizationBinderRequest>(LobbyRequestCode.AuthorizationBinder)
{
    public readonly StringParam GoogleId = new(isOptional: true);
    public readonly StringParam AppleId = new(isOptional: true);
    public readonly StringParam FacebookId = new(isOptional: true);
}

public sealed class AuthorizationBinderResponse() : NetworkResponse<AuthorizationBinderResponse>(LobbyRequestCode.AuthorizationBinder)
{
    /// <summary>A <see cref="SocialBindingResult"/>.</summary>
    public readonly ByteParam BindingResult = new();
    public readonly SocialNetworkTypeParam CurrenSocial = new();

    /// <summary>The profile that the account is already linked to.</summary>
    public readonly ProfileInfoParam AnotherProfileInfo = new() { IsOptional = true };
}

/// <summary>Merges the player's profile with the one that the social account is linked to.</summary>
public sealed class AuthorizationMergeRequest() : NetworkRequest<AuthorizationMergeRequest>(LobbyRequestCode.AuthorizationMerge)
{
    /// <summary>Whether the player's current profile is kept, rather than the other.</summary>
    public readonly BoolParam MergeIntoCurrent = new();
    public readonly StringParam GoogleId = new(isOptional: true);
    public readonly StringParam AppleId = new(isOptional: true);
    public readonly StringParam FacebookId = new(isOptional: true);
}

public sealed class AuthorizationMergeResponse() : NetworkResponse<AuthorizationMergeResponse>(LobbyRequestCode.AuthorizationMerge)
{
    public readonly BoolParam Result = new();
}

/// <summary>Unlinks the device from the profile.</summary>
public sealed class DetachDeviceRequest() : NetworkRequest<DetachDeviceRequest>(LobbyRequestCode.DetachDevice);

public sealed class DetachDeviceResponse() : NetworkResponse<DetachDeviceResponse>(LobbyRequestCode.DetachDevice)
{
    public readonly BoolParam Result = new();
}

public sealed class ChangePlayersPropertiesRequest()
    : NetworkRequest<ChangePlayersPropertiesRequest>(LobbyRequestCode.ChangePlayersProperties)
{
    public readonly StringParam Name = new(isOptional: true);
}

public sealed class ChangePlayersPropertiesResponse()
    : SuccessResponse<ChangePlayersPropertiesResponse>(LobbyRequestCode.ChangePlayersProperties);

/// <summary>Requests a player's public statistics.</summary>
public sealed class PlayerInfoRequest() : NetworkRequest<PlayerInfoRequest>(LobbyRequestCode.PlayerInfo)
{
    public readonly IntParam UserId = new();
}

public sealed class PlayerInfoResponse() : NetworkResponse<PlayerInfoResponse>(LobbyRequestCode.PlayerInfo)
{
    public readonly StringParam Name = new();
    public readonly IntParam CurrentTotalTrophies = new();
    public readonly IntParam MaxTotalTrophies = new();
    public readonly IntParam TotalWins = new();
    public readonly IntParam TotalWinsTeamMode = new();
    public readonly IntParam TotalPlayedTeamMode = new();
    public readonly IntParam TotalKills = new();
    public readonly IntParam TotalDeaths = new();
    public readonly IntParam TotalVehicles = new();
    public readonly IntParam TotalAssists = new();
    public readonly IntParam TotalBestPlayer = new();
}

/// <summary>A lobby cheat; executed only for a profile with developer rights.</summary>
public sealed class LobbyCheatRequest() : NetworkRequest<LobbyCheatRequest>(LobbyRequestCode.Cheat)
{
    /// <summary>One of the lobby's <see cref="CheatType"/>s.</summary>
    public readonly ByteParam Code = new();

    /// <summary>The amount, for cheats that take one.</summary>
    public readonly IntParam Value = new(isOptional: true);
    public readonly IntParam VehicleId = new(isOptional: true);
}
