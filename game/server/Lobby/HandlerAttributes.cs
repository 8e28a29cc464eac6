namespace Grimtread.Server.Lobby;

/// <summary>Marks a method <c>(IClientPeer peer)</c> that runs when a logged-in client reports that its lobby is ready.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class PostAuthCompletedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>(IClientPeer peer, BoxType type)</c> that runs when a player has opened a box.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BoxReceivedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>(IClientPeer peer, VehicleConfig.Identifier vehicle)</c> that runs after an upgrade or new talents.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class VehicleUpgradedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>(IClientPeer peer, MissionType type)</c> that runs when the lobby has advanced a mission.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class LobbyMissionChangedHandlerAttribute : Attribute;
