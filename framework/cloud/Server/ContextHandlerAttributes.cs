namespace Vek.Cloud.Server;

/// <summary>Marks a method without arguments that runs when the context has started, on the thread that started it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnStartContextHandlerAttribute : Attribute;

/// <summary>Marks a method without arguments that runs on the context's fiber when it stops.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnStopContextHandlerAttribute : Attribute;

/// <summary>Marks a method without arguments that runs on the context's fiber when it is reset.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnResetContextHandlerAttribute : Attribute;

/// <summary>Marks a method without arguments that runs on the context's fiber when it is terminated.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnTerminateContextHandlerAttribute : Attribute;

/// <summary>Marks a method <c>(IClientPeer peer, object[]? data)</c> that runs when a peer has joined the context.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnPeerJoinedHandlerAttribute : Attribute;

/// <summary>
/// Marks a method <c>(IClientPeer peer)</c> that runs when a peer leaves the context by switching or disconnecting. Runs once per join.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnPeerLeftHandlerAttribute : Attribute;

/// <summary>Marks a method <c>(IClientPeer peer)</c> that runs after a peer has left because its connection ended.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnPeerDisconnectedHandlerAttribute : Attribute;
