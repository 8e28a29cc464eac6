using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Vek.Cloud.Client.Players;
using Vek.Core.Collections;
using Vek.Network;
using Vek.Network.Client;
using Vek.Network.GameServer;

namespace Grimtread.Client.Social.Parties;

/// <summary>Holds the current party and sends the requests that change it.</summary>
internal sealed class PartyOperationHandler
{
    private readonly PartyManager _manager;

    public PartyOperationHandler(PartyManager manager)
    {
        _manager = manager;
        _ = new NetworkEventObserver<PartyEvent>(e => UpdateCurrentParty(ValueOrNull(e.Party)));
    }

    public Party? CurrentParty { get; private set; }

    /// <summary>True until the first profile request after a login has been sent.</summary>
    public bool IsStartingLobby { get; set; } = true;

    /// <param name="onDone">Receives whether the party service is available.</param>
    public void RequestProfile(Action<bool> onDone)
    {
        var request = NetworkPool.GetOperation<GetPartyProfileRequest>();
        request.IsFirstApplicationLaunch.Value = IsStartingLobby;
        IsStartingLobby = false;
        new SendRequestTask<GetPartyProfileResponse>(request) { CanFailed = true }
            .Launch(task => OnResponse(task.Response!), _ => onDone(false));

        void OnResponse(GetPartyProfileResponse response)
        {
            // A party that ended while the player was away must not be kept: it would send every battle down the party's path.
            var isAvailable = response.IsServiceAvailable.ValueOrDefault;
            if (isAvailable || response.Party.IsInitialized)
                UpdateCurrentParty(ValueOrNull(response.Party));

            onDone(isAvailable);
        }
    }

    public void Create(Action<Party?>? callback) =>
        Enter<CreatePartyResponse>(NetworkPool.GetOperation<CreatePartyRequest>(), response => response.Party, callback);

    public void Join(Party party, int userId, Action<Party?>? callback)
    {
        var request = NetworkPool.GetOperation<JoinPartyRequest>();
        request.UserId.Value = userId;
        request.PartyId.Value = party.PartyId;
        Enter<JoinPartyResponse>(request, response => response.Party, callback);
    }

    public void Kick(int userId)
    {
        if (CurrentParty is not { } party)
            return;

        if (userId == Hero.Instance.UserId)
            UpdateCurrentParty(null);
        else
            party.Members.FastRemoveFirst(member => member == userId);

        var request = NetworkPool.GetOperation<KickPartyRequest>();
        request.TargetUserId.Value = userId;
        request.PartyId.Value = party.PartyId;
        var send = new SendRequestTask<KickPartyResponse>(request);
        send.AddOnFail(_ => UpdateCurrentParty(null));
        send.Launch();
    }

    private static Party? ValueOrNull(PartyParam param) => param.IsInitialized ? param.Value : null;

    private void Enter<TResponse>(INetworkRequest request, Func<TResponse, PartyParam> partyOf, Action<Party?>? callback)
        where TResponse : NetworkResponse<TResponse>
    {
        new SendRequestTask<TResponse>(request).Launch(
            task =>
            {
                var party = ValueOrNull(partyOf(task.Response!));
                callback?.Invoke(party);
                UpdateCurrentParty(party);
            },
            _ =>
            {
                UpdateCurrentParty(null);
                callback?.Invoke(null);
            });
    }

    /// <summary>Stores the party unless a newer version is held; null means that the hero is in no party.</summary>
    private void UpdateCurrentParty(Party? party)
    {
        var previous = CurrentParty;
        if (party == previous || party?.ChangeIndex <= previous?.ChangeIndex)
            return;

        CurrentParty = party;
        _manager.InvokePartyUpdate(previous, party);
    }
}
