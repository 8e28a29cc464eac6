using Grimtread.Model.Messages;
using Grimtread.Model.Rewards;

namespace Grimtread.Client.Session.Requests;

/// <summary>Lists the waiting gifts into <see cref="RemoteGiftStorage"/>, or claims one and removes it from there.</summary>
public sealed class ClaimRemoteGiftTask(ClaimRemoteGiftTask.RequestType type, Gift? gift = null)
    : LobbyRequestTask<ClaimRemoteGiftTask, RemoteGiftRequest, RemoteGiftResponse>
{
    public enum RequestType
    {
        List = 0,
        Receive = 1,
    }

    protected override void Fill(RemoteGiftRequest request)
    {
        if (type != RequestType.Receive || gift == null)
            return;

        var token = gift.Type == GiftType.Private ? request.PrivateGiftToken : request.PublicGiftToken;
        token.Value = gift.GiftToken;
    }

    protected override bool Accept(RemoteGiftResponse response)
    {
        if (response.HasError)
            return false;

        var storage = RemoteGiftStorage.Instance;
        var gifts = response.GlobalGifts.Params.Concat(response.PrivateGifts.Params).Select(param => param.Value).ToList();
        if (type == RequestType.List)
        {
            storage.Reset();
            gifts.ForEach(storage.Add);
        }
        else if (type == RequestType.Receive)
        {
            gifts.ForEach(storage.Remove);
        }

        return true;
    }
}
