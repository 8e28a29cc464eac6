namespace Vek.Cloud.Client.Players;

/// <summary>A placeholder for the hero while no server has authorised it. Its events are never raised.</summary>
internal sealed class LocalPlayer(Hero hero) : IPlayer
{
    public event Action<IPlayer, string>? OnNameChanged { add { } remove { } }

    public event Action<IPlayer, int>? OnUserIdChanged { add { } remove { } }

    public event Action<IPlayer>? OnDisconnected { add { } remove { } }

    public int PlayerIdentifier => 0;

    public int Ping => Player.UndefinedPingValue;

    public bool Online => true;

    public bool IsMe => true;

    public bool IsMaster => true;

    public string Name => hero.PlayerName ?? string.Empty;

    public int UserId => hero.PlayerCustomIdentifier;
}
