/*
 * Numbers the messages that clients and servers exchange, so that a receiver can tell which type a
 * payload is. The message classes pass these constants to their base constructors:
 * CreatePartyRequest and CreatePartyResponse both pass 125, while an event such as PartyEvent
 * passes a code of its own. Lobby requests lie between 100 and 153 and battle requests between 180
 * and 213, so the two ranges don't overlap. Both ends must agree on each number. The compiler
 * copies a const into the code that uses it, so a changed value reaches other assemblies only when
 * they are rebuilt.
 */
namespace Grimtread.Model.Messages;

// Requests, which share a code with their responses, and events are numbered separately: the same number can be used in both.

/// <summary>Codes of the requests from a client to a lobby server.</summary>
public static class LobbyRequestCode
{
    public const byte Authorization = 100;
    public const byte Cheat = 101;
    public const byte ChangePlayersProperties = 102;
    public const byte UpgradeVehicle = 103;
    public const byte UnlockVehicle = 104;
    public const byte SelectGear = 105;
    public const byte UnselectGear = 106;
    public const byte UpgradeGear = 107;
    public const byte SelectCommander = 108;
    public const byte UnselectCommander = 109;
    public const byte UpgradeCommander = 110;
    /// <summary>
    /// One code serves both listing and claiming gifts; the optional tokens in RemoteGiftRequest
    /// tell the two apart.
    /// </summary>
    public const byte RemoteGift = 113;
    public const byte FindAloneGroup = 114;
    public const byte RejoinBattle = 115;
    public const byte PlayerInfo = 116;
    public const byte ClaimLeagueReward = 117;
    public const byte ApplyTalents = 118;
    public const byte MakeShopPurchase = 119;
    public const byte AcquireMissionReward = 121;
    public const byte RateGameWindowResult = 122;
    public const byte ClaimPostAuthorization = 123;
    public const byte ClaimSocialPopup = 124;
    public const byte CreateParty = 125;
    public const byte GetParty = 126;
    public const byte KickParty = 127;
    public const byte InviteParty = 128;
    public const byte JoinParty = 129;
    public const byte OperationParty = 130;
    public const byte PartyMessage = 131;
    public const byte ClaimDayStreak = 132;
    public const byte AuthorizationBinder = 133;
    public const byte DetachDevice = 134;
    public const byte AuthorizationMerge = 135;
    public const byte FindPartyGroup = 136;
    public const byte GetBattleOpponent = 137;
    public const byte AcquireMissionRoadReward = 138;
    public const byte GetFriends = 139;
    public const byte SetFriend = 140;
    public const byte DeleteFriend = 141;
    public const byte IdentityFriends = 142;
    /// <summary>
    /// Used by RewardClaimRequest, which names the reward by a one-byte id.
    /// </summary>
    public const byte SetRewardClaimed = 143;
    public const byte UpdateUserStatus = 144;
    public const byte ReplaceMission = 145;
    /// <summary>
    /// Kept apart from MakeShopPurchase because the request identifies its offer by an integer, not
    /// by a product string.
    /// </summary>
    public const byte MakeDailyDealsPurchase = 146;
    public const byte CompleteChampionship = 150;
    public const byte AcquireIntermediateChampionshipReward = 151;
    /// <summary>
    /// Used by ClaimTrophyGoldRequest, whose level selects the reward.
    /// </summary>
    public const byte ClaimGold = 152;
    public const byte SaveKeptResult = 153;
}

/// <summary>Codes of the events from a lobby server to a client.</summary>
public static class LobbyEventCode
{
    public const byte MissionCompleted = 102;
    public const byte IsMissionAvailable = 103;
    public const byte RateUsWindowShow = 104;
    public const byte ShowOfferPopup = 105;
    public const byte NextOffer = 106;
    public const byte ShowFacebookPopup = 107;
    public const byte Party = 108;
    public const byte InviteParty = 109;
    public const byte OperationParty = 110;
    /// <summary>
    /// Used by PartyMessageEvent, which delivers the payload that a member sent with
    /// LobbyRequestCode.PartyMessage, 131.
    /// </summary>
    public const byte MessageParty = 111;
    public const byte DayStreakPopup = 112;
    public const byte MatchMakingPendingEvent = 113;
    public const byte MatchMakingBattleEvent = 114;
    public const byte PopupsEvet = 115;
    /// <summary>
    /// Numbers between 115 and 227 aren't all free for new lobby events: the lobby server also
    /// sends BattleEventCode.BattleRotation, so 200 is taken.
    /// </summary>
    public const byte FriendStatus = 227;
    public const byte FriendInfo = 228;
}

/// <summary>Codes of the requests from a client to a battle server.</summary>
public static class BattleRequestCode
{
    public const byte VehicleCollision = 180;
    public const byte EnableVehicleCollision = 181;
    public const byte ActivateAbility = 182;
    public const byte DeactivateAbility = 183;
    public const byte SpecialInfluence = 184;
    public const byte AmmoStatus = 185;
    public const byte TutorialFillAbilityPower = 187;
    public const byte LagInfo = 188;
    public const byte CharacterSelfDestroy = 190;
    public const byte PlayerSleep = 191;
    public const byte BattleEmoji = 192;
    public const byte DynamicObstacleChanged = 193;
    public const byte TutorialMakeVehicleDamaged = 197;
    public const byte TutorialSpawnUnit = 198;
    public const byte TutorialSpawnCollectable = 199;
    public const byte SaveBattleResult = 210;
    public const byte DeleteRoomPassport = 211;
    public const byte RefreshStatus = 212;
    /// <summary>
    /// Differs from LobbyRequestCode.Cheat, which is 101, so the class name matters when this
    /// constant is used.
    /// </summary>
    public const byte Cheat = 213;
}

/// <summary>Codes of the events from a battle server to a client.</summary>
public static class BattleEventCode
{
    /// <summary>
    /// The request of the same name is 184, which among these events means BattleStatistic, so a
    /// constant from the wrong class compiles but selects another message.
    /// </summary>
    public const byte SpecialInfluence = 180;
    public const byte BattleStart = 181;
    public const byte ReadyForBattle = 182;
    public const byte BattleFinish = 183;
    public const byte BattleStatistic = 184;
    public const byte CharacterSpawn = 185;
    public const byte ResourceInfo = 186;
    public const byte Score = 187;
    public const byte Timer = 188;
    public const byte KillRate = 189;
    public const byte MissionCounterChanged = 190;
    public const byte MissionDeathCounterChanged = 191;
    public const byte BattleIOWave = 192;
    public const byte FastReload = 193;
    public const byte AbilityActivated = 194;
    public const byte MissionIsCompletable = 195;
    public const byte BattleAnalytics = 196;
    public const byte CapturedControlPoint = 197;
    public const byte NpcAssistant = 198;
    /// <summary>
    /// The codes from 180 to 200 are used without a gap, so a new battle event needs a number
    /// outside that range.
    /// </summary>
    public const byte AbilitySetup = 199;

    /// <summary>Sent by the lobby server, despite its place in this list.</summary>
    public const byte BattleRotation = 200;
}
