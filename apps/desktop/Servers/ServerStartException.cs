namespace Grimtread.Desktop.Servers;

/// <summary>One of the game's own servers could not start. The message is meant for the player.</summary>
internal sealed class ServerStartException(string message) : Exception(message);
