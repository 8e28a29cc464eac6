namespace Vek.Network.GameServer;

/// <summary>Excludes a message class from registration, so that no peer can cause it to be instantiated.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class IgnoreRegistrationAttribute : Attribute;
