namespace Grimtread.Server.Battle.Room;

/// <summary>Marks a method <c>(IClientPeer peer)</c> of a room component that runs when a peer was bound to its battle owner.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnPeerBindHandlerAttribute : Attribute;
