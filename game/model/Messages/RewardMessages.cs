using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>Claims the gold reward of a trophy road level.</summary>
public sealed class ClaimTrophyGoldRequest() : NetworkRequest<ClaimTrophyGoldRequest>(LobbyRequestCode.ClaimGold)
{
    public readonly IntParam Level = new();
}

public sealed class ClaimTrophyGoldResponse() : SuccessResponse<ClaimTrophyGoldResponse>(LobbyRequestCode.ClaimGold);

/// <summary>Claims the gift with the given token; without a token it only lists the gifts.</summary>
public sealed class RemoteGiftRequest() : NetworkRequest<RemoteGiftRequest>(LobbyRequestCode.RemoteGift)
{
    public readonly StringParam PrivateGiftToken = new(isOptional: true);
    public readonly StringParam PublicGiftToken = new(isOptional: true);
}

public sealed class RemoteGiftResponse() : NetworkResponse<RemoteGiftResponse>(LobbyRequestCode.RemoteGift)
{
    public readonly ArrayParam<GiftParam> PrivateGifts = new(byte.MaxValue);
    public readonly ArrayParam<GiftParam> GlobalGifts = new(byte.MaxValue);
}

public sealed class ClaimLeagueRewardRequest() : NetworkRequest<ClaimLeagueRewardRequest>(LobbyRequestCode.ClaimLeagueReward)
{
    public readonly IntParam LeagueRewardIdentifier = new();
}

public sealed class ClaimLeagueRewardResponse() : RewardsResponse<ClaimLeagueRewardResponse>(LobbyRequestCode.ClaimLeagueReward);

/// <summary>A purchase with in-game currency.</summary>
public sealed class MakeShopPurchaseRequest() : NetworkRequest<MakeShopPurchaseRequest>(LobbyRequestCode.MakeShopPurchase)
{
    public readonly StringParam ProductId = new();
}

public sealed class MakeShopPurchaseResponse() : RewardsResponse<MakeShopPurchaseResponse>(LobbyRequestCode.MakeShopPurchase);

/// <inheritdoc cref="MakeShopPurchaseRequest"/>
public sealed class MakeDailyDealsPurchaseRequest()
    : NetworkRequest<MakeDailyDealsPurchaseRequest>(LobbyRequestCode.MakeDailyDealsPurchase)
{
    public readonly IntParam DailyDealsId = new();
}

public sealed class MakeDailyDealsPurchaseResponse()
    : RewardsResponse<MakeDailyDealsPurchaseResponse>(LobbyRequestCode.MakeDailyDealsPurchase);

public sealed class SocialPopupClaimRequest() : NetworkRequest<SocialPopupClaimRequest>(LobbyRequestCode.ClaimSocialPopup)
{
    public readonly IntParam ScheduleId = new();

    /// <summary>Whether the player claims to have done what the popup asked. It is rewarded once per schedule entry.</summary>
    public readonly BoolParam IsClaimed = new();
    public readonly SocialPopupTypeParam PopupType = new();
}

public sealed class SocialPopupClaimResponse() : RewardsResponse<SocialPopupClaimResponse>(LobbyRequestCode.ClaimSocialPopup);

public sealed class DayStreakClaimRequest() : NetworkRequest<DayStreakClaimRequest>(LobbyRequestCode.ClaimDayStreak);

public sealed class DayStreakClaimResponse() : RewardsResponse<DayStreakClaimResponse>(LobbyRequestCode.ClaimDayStreak);

public sealed class CompleteChampionshipRequest() : NetworkRequest<CompleteChampionshipRequest>(LobbyRequestCode.CompleteChampionship);

public sealed class CompleteChampionshipResponse() : RewardsResponse<CompleteChampionshipResponse>(LobbyRequestCode.CompleteChampionship);

public sealed class AcquireIntemediateChampionshipRewardRequest()
    : NetworkRequest<AcquireIntemediateChampionshipRewardRequest>(LobbyRequestCode.AcquireIntermediateChampionshipReward)
{
    public readonly IntArrayParam RewardIndexes = new(byte.MaxValue);
}

public sealed class AcquireIntermediateChampionshipRewardResponse()
    : RewardsResponse<AcquireIntermediateChampionshipRewardResponse>(LobbyRequestCode.AcquireIntermediateChampionshipReward);

/// <summary>Confirms that the client has shown a reward, so that it isn't sent again. There is no response.</summary>
public sealed class RewardClaimRequest() : NetworkRequest<RewardClaimRequest>(LobbyRequestCode.SetRewardClaimed)
{
    public readonly ByteParam RewardId = new();
}

/// <summary>Reports how the player closed the rating window. There is no response.</summary>
public sealed class RateGameWindowResultRequest() : NetworkRequest<RateGameWindowResultRequest>(LobbyRequestCode.RateGameWindowResult)
{
    public readonly IntParam RateGameScheduleConfigId = new();
    public readonly RateGameWindowButtonTypeParam RateGameWindowButtonType = new();
    public readonly IntParam Rating = new();
}

public sealed class NextOfferEvent() : NetworkEvent<NextOfferEvent>(LobbyEventCode.NextOffer)
{
    public readonly StringParam NextProductId = new();
    public readonly LongParam TimestampToNext = new();
}

/// <summary>Sent after the login: the data of pending popups, and the list of unopened rewards.</summary>
public sealed class ShowPopupsEvent() : NetworkEvent<ShowPopupsEvent>(LobbyEventCode.PopupsEvet)
{
    public readonly ArrayParam<UniversalParam> PopupsToShow = new(byte.MaxValue);
}
