/*
 * Holds the configuration of one battle for as long as it is needed. It is set by the server's
 * MatchMakingBattleEvent or by a direct call of OnBattleConfigurated, and dropped once a scene
 * other than the battle scene has been configured. The lookups read whatever is current and give
 * null or an empty list when there is nothing.
 */
using Grimtread.Client.Session.Scenes;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Offline;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Client.Players;
using Vek.Cloud.Rooms;
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Network.Client;

namespace Grimtread.Client.Session.MatchMaking;

/// <summary>Keeps the current battle's configuration and looks its participants up. Empty outside the battle scene.</summary>
public sealed class BattleConfigurationStorage : BaseManager<BattleConfigurationStorage>
{
    private BattleConfiguration? _battleConfiguration;

    public BattleConfigurationStorage()
    {
        _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);
        _ = new NetworkEventObserver<MatchMakingBattleEvent>(OnMatchMakingBattleEvent);
    }

    /// <summary>Makes the configuration current and sends the cloud client to the passport's room.</summary>
    public void OnBattleConfigurated(BattleConfiguration battleConfiguration, RoomPassport roomPassport)
    {
        // Stored before the event is launched, so handlers of the passport can already look
        // participants up.
        _battleConfiguration = battleConfiguration;
        new RoomPassportReceivedEvent(roomPassport).Launch();
    }

    public BattleOpponent? GetOpponent(int userId)
    {
        // Covers both a missing configuration and one without a list of opponents.
        if (_battleConfiguration?.BattleOpponents is not { } opponents)
            return null;

        foreach (var opponent in opponents)
        {
            if (opponent.UserId == userId)
                return opponent;
        }

        return null;
    }

    public BattleOpponent? GetHeroOpponent() => GetOpponent(Hero.Instance.UserId);

    /// <summary>Returns a new list of all participants.</summary>
    public List<BattleOpponent> GetOpponents() => [.. _battleConfiguration?.BattleOpponents ?? []];

    private void OnMatchMakingBattleEvent(MatchMakingBattleEvent e)
    {
        var (configuration, passport) = (e.BattleConfiguration.Value, e.RoomPassport.Value!);
        Log.Info("battle configuration :: on matchmaking battle event, host = " + passport.Host);
        // The offline cache is filled on this path only; a direct call of OnBattleConfigurated
        // leaves it as it was.
        OfflineModeCache.BattleConfiguration = configuration;
        OfflineModeCache.RoomPassport = passport;
        OnBattleConfigurated(configuration, passport);
    }

    private void OnSceneContextEvent(SceneContextEvent e)
    {
        if (e.Type == SceneContextEvent.EventType.SceneConfigurated && e.Scene != SceneName.BattleScene)
            _battleConfiguration = null;
    }
}
