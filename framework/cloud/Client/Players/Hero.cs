using System.Security.Cryptography;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Client.LobbyServer;
using Vek.Cloud.Messages;
using Vek.Core.Registry;
using Vek.Network;
using Vek.Network.Client;

namespace Vek.Cloud.Client.Players;

/// <summary>The local player as the servers know it. Changes are sent to the server only while the hero is in a room.</summary>
public sealed class Hero : BaseManager<Hero>
{
    /// <summary>
    /// The session id, sent with every authentication of this process. It proves the player's identity to battle servers, so never log it.
    /// </summary>
    public static readonly int SessionId = RandomNumberGenerator.GetInt32(1, int.MaxValue);

    private readonly LocalPlayer _localPlayer;
    private Player? _heroPlayer;

    public Hero() => _localPlayer = new LocalPlayer(this);

    /// <summary>The hero's player on the current server, or a placeholder while not authorised. Each connection has its own.</summary>
    public IPlayer Player => (IPlayer?)_heroPlayer ?? _localPlayer;

    public int UserId => Player.UserId;

    /// <summary>The hero's identifier on the current server, or 0 while not authorised.</summary>
    public int PlayerIdentifier =>
        LobbyServerManager.Instance.IsAuthorized ? LobbyServerManager.Instance.PlayerIdentifier
        : GameServerManager.Instance.IsAuthorized ? GameServerManager.Instance.PlayerIdentifier
        : _localPlayer.PlayerIdentifier;

    /// <summary>The game's own user id, with which the hero authenticates.</summary>
    public int PlayerCustomIdentifier
    {
        get;
        set
        {
            field = value;
            _heroPlayer?.UserId = value;
            SendInfo(value, static (request, userId) => request.UserId.Value = userId);
        }
    }

    public string? PlayerName
    {
        get;
        set
        {
            field = value;
            _heroPlayer?.Name = value;
            SendInfo(value, static (request, name) => request.Name.Value = name);
        }
    } = string.Empty;

    /// <param name="ping">The ping in milliseconds.</param>
    public void SetPing(int ping)
    {
        _heroPlayer?.Ping = ping;
        SendInfo(short.CreateSaturating(ping), static (request, value) => request.Ping.Value = value);
    }

    public void OnHeroAuthorized(int playerId)
    {
        var player = PlayerStorage.Instance.CreateHeroPlayer(playerId);
        _heroPlayer = player;
        player.UserId = PlayerCustomIdentifier;
        player.Name = PlayerName;
    }

    public void OnHeroDisconnected()
    {
        _heroPlayer?.Online = false;
        _heroPlayer = null;
    }

    private static void SendInfo<T>(T value, Action<PlayerInfoRequest, T> fill)
    {
        var game = GameServerManager.Instance;
        if (!game.IsInRoom || !(game.IsAuthorized || LobbyServerManager.Instance.IsAuthorized))
            return;

        var request = NetworkPool.GetOperation<PlayerInfoRequest>();
        fill(request, value);
        new SendRequestTask(request).Launch();
    }
}
