namespace Grimtread.Desktop.Servers;

/// <summary>
/// Thrown when the game's own servers can't start, or the settings name no other servers. The message is shown to the player.
/// </summary>
internal sealed class ServerStartException(string message) : Exception(message);
