/*
 * Models one player of the current connection, filled from server records through UpdateInfo and,
 * for the hero, by Hero as well. PlayerStorage creates the object and sets Online to false when it
 * removes it, which ends its notifications. IsMe and IsMaster are worked out from the managers'
 * state at each read, so they can change without any call on the player.
 */
using System.Diagnostics.CodeAnalysis;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Client.LobbyServer;
using Vek.Cloud.Messages;
using Vek.Core.Time;

namespace Vek.Cloud.Client.Players;

/// <summary>A player reported by a server. Players are equal when their identifiers are.</summary>
internal sealed class Player(int playerIdentifier) : IPlayer
{
    public const int UndefinedPingValue = -1;

    public event Action<IPlayer, string>? OnNameChanged;

    public event Action<IPlayer, int>? OnUserIdChanged;

    public event Action<IPlayer>? OnDisconnected;

    public int PlayerIdentifier { get; } = playerIdentifier;

    public int Ping { get; set; } = UndefinedPingValue;

    /// <summary>The server time at which the last record was applied, in milliseconds.</summary>
    public long LastInfoReceivedTimestamp { get; private set; }

    public bool Online
    {
        get;
        set
        {
            field = value;
            if (value)
                return;

            // Subscribers are told before the lists are emptied. On a lobby disconnect, Hero and
            // then PlayerStorage both set the hero offline; the second time finds the earlier
            // subscribers gone, so they are told once.
            OnDisconnected?.Invoke(this);
            OnNameChanged = null;
            OnUserIdChanged = null;
            OnDisconnected = null;
        }
    } = true;

    [AllowNull]
    public string Name
    {
        get;
        set
        {
            // Null is stored as an empty string, so readers never get null. The event follows each
            // assignment, even when the name stays the same.
            field = value ?? string.Empty;
            OnNameChanged?.Invoke(this, field);
        }
    } = string.Empty;

    public int UserId
    {
        get;
        set
        {
            field = value;
            OnUserIdChanged?.Invoke(this, value);
        }
    }

    /// <summary>
    /// The game server and the lobby server each give the hero an identifier, so a match with
    /// either one that has authorised the client is enough.
    /// </summary>
    public bool IsMe =>
        (GameServerManager.Instance is { IsAuthorized: true } game && game.PlayerIdentifier == PlayerIdentifier)
        || (LobbyServerManager.Instance is { IsAuthorized: true } lobby && lobby.PlayerIdentifier == PlayerIdentifier);

    /// <summary>
    /// Without a room or a master the left side is null, which equals no identifier, so the result
    /// is false.
    /// </summary>
    public bool IsMaster => GameServerManager.Instance.Room?.MasterPlayer?.PlayerIdentifier == PlayerIdentifier;

    /// <summary>
    /// Compares nullable integers: two nulls are equal, while null differs from a player even if
    /// its identifier is 0.
    /// </summary>
    public static bool operator ==(Player? a, Player? b) => a?.PlayerIdentifier == b?.PlayerIdentifier;

    public static bool operator !=(Player? a, Player? b) => !(a == b);

    /// <summary>Applies the fields that the record carries.</summary>
    public void UpdateInfo(PlayerParam info)
    {
        LastInfoReceivedTimestamp = TimeInfo.GlobalTimestamp;
        if (info.UserId.IsInitialized)
            UserId = info.UserId.Value;
        if (info.Name.IsInitialized)
            Name = info.Name.Value;

        Ping = info.Ping.ValueOr(Ping);
    }

    public override bool Equals(object? obj) => obj is Player other && this == other;

    public override int GetHashCode() => PlayerIdentifier;

    public override string ToString() => $"{{ id = {PlayerIdentifier}, name = {Name}, custom = {UserId} }}";
}
