namespace Vek.Network.GameServer;

/// <summary>Keeps a message class out of the registry, so that no peer can have it created.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class IgnoreRegistrationAttribute : Attribute;
