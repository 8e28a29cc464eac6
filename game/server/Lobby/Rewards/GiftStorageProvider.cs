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
    /// does not answer. The backend returns the private gift with the given token for the last time.
    /// </summary>
    public static void Load(
        IContext context, Profile profile, string privateGiftToken, string globalGiftToken, Action<List<Gift>?> callback)
    {
        var request = new DocumentGiftGetRequest
        {
            UserId = { Value = profile.UserId },
            GlobalGiftToken = { Value = globalGiftToken },
            PrivateGiftToken = { Value = privateGiftToken },
        };
        context.SendServiceRequest<DocumentGiftGetResponse>(request, response =>
        {
            if (response == null)
            {
                InformManager.ReportError("broker :: gift load failed, timeout");
                callback(null);
                return;
            }

            var claimed = profile.Save.Model.GlobalGiftsData.ClaimedTokens;
            callback(
            [
                .. Parse(response.GlobalGifts, GiftType.Global).Where(gift => !claimed.Contains(gift.GiftToken)),
                .. Parse(response.PrivateGifts, GiftType.Private),
            ]);
        });
    }

    private static IEnumerable<Gift> Parse(ArrayParam<DocumentGiftParam> documents, GiftType type) =>
        documents.Params.Select(document => document.Value(type)).OfType<Gift>();
}
