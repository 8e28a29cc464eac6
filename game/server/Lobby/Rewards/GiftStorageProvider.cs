using Grimtread.Model.Messages;
using Grimtread.Model.Rewards;
using Grimtread.Server.Contracts;
using Grimtread.Server.Players;
using Grimtread.Server.Storage;
using Vek.Network.Server;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Lobby.Rewards;

public static class GiftStorageProvider
{
    /// <summary>
    /// Calls back on the context's fiber with the gifts that the player has not claimed, global ones first, or with null when the backend
    /// does not answer.
    /// </summary>
    public static void Load(IContext context, Profile profile, Action<List<Gift>?> callback) =>
        context.SendServiceRequest<DocumentGiftGetResponse>(CreateRequest(profile.UserId, string.Empty), response =>
        {
            if (response == null)
            {
                InformManager.ReportError("broker :: gift load failed, timeout");
                callback(null);
                return;
            }

            var claims = profile.Save.Model.GlobalGiftsData;
            var gifts = Parse(response.GlobalGifts, GiftType.Global).Concat(Parse(response.PrivateGifts, GiftType.Private));
            callback([.. gifts.Where(gift => !claims.TokensOf(gift.Type).Contains(gift.GiftToken))]);
        });

    /// <summary>Makes the backend stop offering a private gift. Call it only once a saved profile contains the gift. Thread-safe.</summary>
    public static void RemovePrivateGift(int userId, string token) =>
        ServiceBus.RequestWithRetries<DocumentGiftGetResponse>(CreateRequest(userId, token), _ => { });

    private static DocumentGiftGetRequest CreateRequest(int userId, string privateGiftToken) => new()
    {
        UserId = { Value = userId },
        GlobalGiftToken = { Value = string.Empty },
        PrivateGiftToken = { Value = privateGiftToken },
    };

    private static IEnumerable<Gift> Parse(ArrayParam<DocumentGiftParam> documents, GiftType type) =>
        documents.Params.Select(document => document.Value(type)).OfType<Gift>();
}
