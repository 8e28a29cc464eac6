using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.Social.Chat;
using Grimtread.Client.Social.Presence;
using Grimtread.Model.Rules;
using Grimtread.Model.Social;
using Vek.Cloud.Client.Players;
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Registry;

namespace Grimtread.Client.Social.Parties;

/// <summary>
/// The client's side of a party. The lobby server owns the party; this keeps the latest copy and sends the player's requests.
/// </summary>
public sealed class PartyManager : BaseManager<PartyManager>
{
    private readonly ServiceAvailability _availability;
    private readonly PartyMessageHandler _messageHandler;
    private readonly PartyOperationHandler _operationHandler;
    private readonly PartyMemberHandler _memberHandler;
    private bool _isPartyReadyForBattle;

    public PartyManager()
    {
        _availability = new ServiceAvailability(UpdatePartyInfo);
        _availability.ConnectionLost += () => IsValid = true;
        _availability.Changed += isAvailable => OnAvailabilityChanged?.Invoke(isAvailable);

        // The handlers subscribe in their constructors and rely on being called in this order.
        _messageHandler = new PartyMessageHandler(this);
        InviteHandler = new PartyInviteHandler(this);
        _operationHandler = new PartyOperationHandler(this);
        _memberHandler = new PartyMemberHandler(this);
        _ = new HeroMemberInfoHandler(this);
        ChatHandler = new PartyChatHandler(this);
        _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);
        Game = new PartyGameHandler(this);
        OnMessageReceived += message => Log.Info($"party :: message from = {message.AuthorUserId} type = {message.Type}");
    }

    /// <summary>Raised with the previous and the current party; either may be null.</summary>
    public event Action<Party?, Party?>? OnPartyChanged;

    public event Action<Party?>? OnIncomingInviteChanged;

    public event Action<PartyMemberInfo>? OnMemberInfoChanged;

    public event Action<bool>? OnPartyReadyForBattle;

    public event Action<bool>? OnAvailabilityChanged;

    /// <summary>Raised with the invited user and the outcome when an outgoing invitation ends.</summary>
    public event Action<int, InvitePartyResult>? OnOutgoingInviteChanged;

    public event Action<int>? OnPartyUserLeft;

    public event Action? OnLeaderLeftMatchMaking;

    /// <summary>Raised for every party message, the hero's own included.</summary>
    public event Action<PartyMessage>? OnMessageReceived;

    public static int MaxPartySize => GameConfigStorage.ConfigModel.Party.MaxMembers;

    public PartyInviteHandler InviteHandler { get; }

    public PartyChatHandler ChatHandler { get; }

    public PartyGameHandler Game { get; }

    public Party? Party => _operationHandler.CurrentParty;

    public bool IsInParty => Party != null;

    public bool IsMePartyLeader => Party?.LeaderUserId == Hero.Instance.UserId;

    /// <summary>The current party's id, or 0.</summary>
    public long PartyToken => Party?.PartyId ?? 0;

    public Party? IncomingInvite => InviteHandler.IncomingInvite;

    public List<int> OutgoingInvites => [.. InviteHandler.OutgoingInvites];

    /// <summary>True while the party service can be reached.</summary>
    public bool IsAvailable => _availability.IsAvailable;

    /// <summary>False from the start of loading until the party's state is known, or known to be unreachable.</summary>
    public bool IsValid { get; private set; }

    /// <summary>When true, new invitations are refused at once. Setting it notifies the lobby server.</summary>
    public bool IsIgnoreInvites
    {
        get;
        set
        {
            field = value;
            UserStatusManager.Instance.UpdateHeroStatus();
        }
    }

    /// <summary>Requests the party's state after a login.</summary>
    public void StartInit()
    {
        _operationHandler.IsStartingLobby = true;
        Game.SetIdle();
        UpdatePartyInfo();
    }

    public void UpdatePartyInfo() => _operationHandler.RequestProfile(isAvailable =>
    {
        IsValid = true;
        _availability.Set(isAvailable);
    });

    public void CreateParty(Action<Party?>? callback) => _operationHandler.Create(callback);

    /// <summary>Invites a user, creating a party first if the player has none.</summary>
    public void Invite(int userId)
    {
        if (IsInParty)
            InviteHandler.Invite(userId);
        else
            CreateParty(_ => InviteHandler.Invite(userId));
    }

    public void CancelInvite(int userId) => InviteHandler.CancelInvite(userId);

    public void DenyInvite(Party? party)
    {
        if (party != null)
            InviteHandler.DenyInvite(party);
    }

    /// <summary>Accepts an invitation.</summary>
    public void Join(Party? party, int userId, Action<Party?>? callback)
    {
        if (party == null)
        {
            Log.Info("party manager :: join without an invitation");
            return;
        }

        InviteHandler.OnJoin(party);
        _operationHandler.Join(party, userId, callback);
    }

    public void Leave()
    {
        Log.Info("party manager :: leave");
        InviteHandler.Reset();
        if (Party?.IsUserExist(Hero.Instance.UserId) == true)
            Kick(Hero.Instance.UserId);
    }

    public void Kick(int userId) => _operationHandler.Kick(userId);

    /// <inheritdoc cref="PartyMessageHandler.SendMessage"/>
    public void SendMessage(PartyMessage message, Action? callback = null) => _messageHandler.SendMessage(message, callback);

    public void SendToChat(string text) => ChatHandler.SendChatMessage(text);

    public PartyMemberInfo? GetMemberInfo(int userId) => _memberHandler.GetMemberInfo(userId);

    public PartyMemberInfo? GetLeaderInfo() => Party is { } party ? GetMemberInfo(party.LeaderUserId) : null;

    /// <summary>Creates a message of the hero.</summary>
    internal static PartyMessage NewMessage(PartyMessage.MessageType type) => new(Hero.Instance.UserId, type);

    internal void InvokePartyUpdate(Party? previous, Party? party)
    {
        UserStatusManager.Instance.UpdateHeroStatus();
        OnPartyChanged?.Invoke(previous, party);
        CheckIsPartyReadyForBattle();

        // The last member dissolves a party that all others have left.
        if (previous != null && party.IsAlone())
            Leave();
    }

    internal void InvokeOutgoingInvite(int userId, InvitePartyResult result)
    {
        OnOutgoingInviteChanged?.Invoke(userId, result);

        // A party that was only made for this invitation ends with it.
        if (result != InvitePartyResult.Joined && Party.IsAlone() && InviteHandler.OutgoingInvites.Count == 0)
            Leave();
    }

    internal void InvokeIncomeInvite(Party? party)
    {
        if (IsIgnoreInvites)
            DenyInvite(party);
        else
            OnIncomingInviteChanged?.Invoke(party);
    }

    internal void InvokeMemberInfoChanged(PartyMemberInfo info)
    {
        OnMemberInfoChanged?.Invoke(info);
        CheckIsPartyReadyForBattle();
        if (MatchMakingScenario.Instance.DirectPassport == null
            && GetLeaderInfo()?.CurrentActivity == PartyMemberInfo.Activity.LeavedMatchMaking)
            OnLeaderLeftMatchMaking?.Invoke();
    }

    internal void InvokeMessageReceived(PartyMessage message) => OnMessageReceived?.Invoke(message);

    internal void InvokePartyUserLeft(int userId) => OnPartyUserLeft?.Invoke(userId);

    private void CheckIsPartyReadyForBattle()
    {
        var isReady = Game.IsAllBattleReady();
        if (isReady == _isPartyReadyForBattle)
            return;

        Log.Info($"party :: party ready for battle = {isReady} players count = {Party?.Members.Count}");
        _isPartyReadyForBattle = isReady;
        OnPartyReadyForBattle?.Invoke(isReady);
    }

    private void OnSceneContextEvent(SceneContextEvent e)
    {
        if (e.IsConfigured(SceneName.LobbyScene))
        {
            Game.SetIdle();
            UpdatePartyInfo();
        }
        else if (e.IsConfigured(SceneName.LoadingScene))
        {
            IsValid = false;
        }
    }
}
