using Grimtread.Model.Messages;
using Grimtread.Model.Rewards;
using Grimtread.Server.Lobby.Boxes;
using Grimtread.Server.Lobby.Popups;
using Grimtread.Server.Players;
using Vek.Cloud.Server;
using Vek.Core.Collections;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Lobby.Rewards;

/// <summary>Keeps each player's list of rewards that the client has not shown yet.</summary>
public sealed class RewardComponent : IContextComponent
{
    private PopupEventsComponent _popupEventsComponent = null!;
    private Action<IClientPeer, BoxType>? _onBoxReceived;

    /// <summary>The reward that a configured item stands for, or null for no item and for a game mode.</summary>
    public static Reward? CreateReward(GameRewardItem.Base? itemBase) => itemBase switch
    {
        null or GameRewardItem.BattleModeReward => null,
        GameRewardItem.BoxItem { RewardBoxItem: { } item } => new Reward { Rewards = [item] },
        GameRewardItem.CustomBox { RewardBox: { } box } => new Reward(box),
        GameRewardItem.CompleteGearPart gear => new Reward { Rewards = BoxGenerator.CreateCompleteGear(gear.Identifier) },
        _ => throw new ArgumentException($"A reward of kind {itemBase.Type} is not supported, or it is empty.", nameof(itemBase)),
    };

    /// <summary>Numbers the reward, appends it to the player's unclaimed rewards, and returns it ready to be sent.</summary>
    public static RewardParam? GenerateRewardParam(Reward? reward, Profile player, RewardSource rewardSource)
    {
        if (reward == null)
            return null;
        var unclaimed = player.Save.Model.NotClaimedRewards;
        reward.Configurate((byte)((unclaimed.LastOrDefault()?.RewardId ?? 0) + 1), rewardSource);
        unclaimed.Add(reward);
        return new RewardParam { Value = reward };
    }

    public void Init(BaseContext context) => _popupEventsComponent = context.GetComponent<PopupEventsComponent>()!;

    public IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo> GetHandlers() =>
    [
        CustomHandlerDispatcher.HandlerInfo.Create<BoxReceivedHandlerAttribute, Action<IClientPeer, BoxType>>(
            handler => _onBoxReceived += handler),
    ];

    public void UpdateBoxStatistic(IClientPeer peer, RewardParam rewardParam)
    {
        var boxType = rewardParam.Value.BoxType;
        peer.RequireProfile().Save.Model.StatisticsData.IncrementTotalBoxesOpened(boxType);
        _onBoxReceived?.Invoke(peer, boxType);
    }

    [PostAuthCompletedHandler]
    public void OnPostAuth(IClientPeer peer)
    {
        if (peer.GetProfile()?.Save.Model.NotClaimedRewards is { Count: > 0 } rewards)
            _popupEventsComponent.AddPeerPopupEvent(peer.PeerId, new UniversalParam { Value = rewards });
    }

    /// <summary>Takes the reward off the list; its items were granted when it was listed.</summary>
    [RequestHandler(LobbyRequestCode.SetRewardClaimed)]
    public INetworkResponse? OnSetRewardClaimedRequest(INetworkRequest request, IClientPeer peer)
    {
        var rewardId = ((RewardClaimRequest)request).RewardId.Value;
        peer.RequireProfile().Save.Model.NotClaimedRewards.FastRemoveFirst(reward => reward.RewardId == rewardId);
        return null;
    }
}
