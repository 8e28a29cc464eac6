namespace Grimtread.Desktop.Servers;

/// <summary>The game's own servers could not start, or the settings name no others. The message is meant for the player.</summary>
internal sealed class ServerStartException(string message) : Exception(message);
