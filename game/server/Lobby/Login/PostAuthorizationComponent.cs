/*
 * Handles the client's report that its lobby is ready: it rolls the day counter, registers the
 * player as online, runs the handlers that other components marked with PostAuthCompletedHandler,
 * and finally stamps new users. GetHandlers supplies the registration that collects those handlers
 * into one delegate.
 */
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Grimtread.Model.Tutorials;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Saves;
using Grimtread.Server.Players.Social;
using Vek.Cloud.Server;
using Vek.Core.Time;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Login;

/// <summary>Runs the steps that a client asks for once its lobby is ready, and marks players offline when they leave.</summary>
public sealed class PostAuthorizationComponent : IContextComponent
{
    private IUserStatusComponent _status = null!;
    /// <summary>
    /// Stays null while no handler has been registered, hence the conditional call.
    /// </summary>
    private Action<IClientPeer>? _onAuthCompleted;

    public void Init(BaseContext context) => _status = context.GetComponent<IUserStatusComponent>()!;

    public IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo> GetHandlers() =>
    [
        CustomHandlerDispatcher.HandlerInfo.Create<PostAuthCompletedHandlerAttribute, Action<IClientPeer>>(
            handler => _onAuthCompleted += handler),
    ];

    [RequestHandler(LobbyRequestCode.ClaimPostAuthorization, IsRateLimited = true)]
    public INetworkResponse? OnAuthorizationRequest(INetworkRequest request, IClientPeer peer)
    {
        if (peer.GetProfile() is not { } profile)
            return null;

        var model = profile.Save.Model;
        // The roll precedes the handlers, so they see the new day's counters. Players still in the
        // tutorial don't advance days.
        if (model.TutorialData.IsCompleted)
            RollDay(model.StatisticsData);
        _status.Register(profile.Actor, OnlineStatus.LobbyOnline);
        _onAuthCompleted?.Invoke(peer);
        // Checked after the handlers, which therefore still find a new user without a registration
        // time and without the mission flag set here.
        if (IsNewUser(model))
        {
            profile.GameInventory.Statistics.RegistrationTimestamp.Value = TimeInfo.GlobalTimestamp;
            model.DailyMissions.NeedPredefinedMissions = true;
        }

        return null;
    }

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer)
    {
        // A player who leaves the lobby for a battle keeps the current status instead of being
        // shown as offline.
        if (peer.GetProfile() is { ProcessedToBattle: false } profile)
            _status.Register(profile.Actor, OnlineStatus.LobbyOffline);
    }

    private static bool IsNewUser(SaveModel saveModel) =>
        saveModel.StatisticsData.RegistrationTimestamp == 0 && saveModel.TutorialData.CurrentStage < (byte)TutorialStageType.Completed;

    /// <summary>Advances the player's day counter by one, however long they were away.</summary>
    private static void RollDay(SaveModel.Statistics statistics)
    {
        var now = TimeInfo.GlobalTimestamp;
        // A day starts at the visit that rolls it, not at midnight. With a start at hour 0, a
        // visit at hour 24 exactly changes nothing; one at hour 30 rolls, and the next roll needs
        // a visit after hour 54.
        if (statistics.DayStartTimestamp + TimeInfo.Day >= now)
            return;
        statistics.DayStartTimestamp = now;
        statistics.BattlesToday = 0;
        statistics.DayInGame++;
    }
}
