using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Grimtread.Model.Messages;
using Grimtread.Server.Backend.Database;
using Grimtread.Server.Contracts;
using Vek.Cloud.Rooms;
using Vek.Cloud.Service;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.Service;

namespace Grimtread.Server.Backend.Documents;

/// <summary>
/// Serves the "document" channel. A cumulative token that is a number names a user's battle results; any other names the passport of a
/// temporary document.
/// </summary>
public sealed class DocumentService(BackendStore store, GiftFile gifts) : BackendService
{
    private const int TokenLength = 32;
    private const string TokenCharacters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz"; // no digits: never a user id
    private const int MaxResultsPerResponse = 32;
    private const int MaxUnappliedResults = 100; // of a user; nobody plays that many battles before the next login
    private const int EnvelopeSize = 1024;

    private readonly SoloConfigurations _soloConfigurations = new();

    [ServiceRequestHandler(ServiceRequestCode.DocumentTemporarySet)]
    public IServiceResponse OnTemporarySet(IServiceRequest request)
    {
        var response = CreateResponse<DocumentTemporarySetResponse>(request);
        response.Token.Value = AddDocument(((DocumentTemporarySetRequest)request).Data.Value);
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.DocumentTemporaryGet)]
    public IServiceResponse OnTemporaryGet(IServiceRequest request)
    {
        var token = ((DocumentTemporaryGetRequest)request).Token.Value;
        var response = CreateResponse<DocumentTemporaryGetResponse>(request);
        response.Data.Value = IsDocumentToken(token) ? OrFallback(() => store.FindDocument(token), null) : null;
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.DocumentCumulativeGet)]
    public IServiceResponse OnCumulativeGet(IServiceRequest request)
    {
        var get = (DocumentCumulativeGetRequest)request;
        var response = CreateResponse<DocumentCumulativeGetResponse>(request);
        response.Data.SetValues(OrFallback(() => GetTexts(get.Token.Value, get.PreviousKey.ValueOrDefault), []));
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.DocumentCumulativeSet)]
    public IServiceResponse OnCumulativeSet(IServiceRequest request)
    {
        var set = (DocumentCumulativeSetRequest)request;
        var response = CreateResponse<DocumentCumulativeSetResponse>(request);
        response.Successfully.Value = AddText(set.Token.Value, set.Data.Value);
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.DocumentCumulativeDelete)]
    public IServiceResponse OnCumulativeDelete(IServiceRequest request)
    {
        var response = CreateResponse<DocumentCumulativeDeleteResponse>(request);
        response.Successfully.Value = OrFallback(() => DeleteTexts(((DocumentCumulativeDeleteRequest)request).Token.Value), false);
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.DocumentGiftGet)]
    public IServiceResponse OnGiftGet(IServiceRequest request)
    {
        var get = (DocumentGiftGetRequest)request;
        var offered = gifts.Read();
        var personal = OrFallback(() => TakePrivateGifts(offered, get.UserId.Value, get.PrivateGiftToken.Value), []);
        var response = CreateResponse<DocumentGiftGetResponse>(request);
        response.GlobalGifts.Add(offered.Where(gift => gift.UserId == null).Take(byte.MaxValue).Select(gift => gift.ToParam()));
        response.PrivateGifts.Add(personal.Select(gift => gift.ToParam()));
        return response;
    }

    [UpdateHandler(60_000)]
    public void DeleteExpired()
    {
        _soloConfigurations.RemoveExpired();
        store.DeleteExpired();
    }

    private static bool IsUserId(string token, out int userId) =>
        int.TryParse(token, NumberStyles.None, CultureInfo.InvariantCulture, out userId) && userId >= 1;

    private static bool IsDocumentToken(string token) => token.Length == TokenLength && token.All(char.IsAsciiLetter);

    private static long GetLifetime(string passport) =>
        RoomPassport.Deserialize(passport) is { IsOfflineMode: false } ? BackendStore.DocumentLifetime : BackendStore.SoloPassportLifetime;

    private string AddDocument(string text)
    {
        var token = RandomNumberGenerator.GetString(TokenCharacters, TokenLength);
        store.AddDocument(token, text);
        if (_soloConfigurations.Add(token, text) is { } replaced)
            store.DeleteDocument(replaced);
        return token;
    }

    /// <summary>Returns the texts stored under the token. For a user's results, these are the oldest that fit into one message.</summary>
    private List<string> GetTexts(string token, string? previousKey)
    {
        if (!IsUserId(token, out var userId))
            return IsDocumentToken(token) && store.FindPassport(token) is { } passport ? [passport] : [];

        var space = NetworkConfig.MessageMaxSize - EnvelopeSize;
        return [.. store.GetUnappliedResults(userId, MaxResultsPerResponse, previousKey).TakeWhile(text => (space -= SizeOf(text)) >= 0)];
    }

    private static int SizeOf(string text) => sizeof(int) + Encoding.UTF8.GetByteCount(text);

    private bool AddText(string token, string text)
    {
        if (!IsUserId(token, out var userId))
            return IsDocumentToken(token) && store.SetPassport(token, text, GetLifetime(text));
        if (SizeOf(text) > NetworkConfig.MessageMaxSize - EnvelopeSize)
            return false; // it could never be loaded, and would block the results behind it
        if (store.CountUnappliedResults(userId) >= MaxUnappliedResults)
            return false;
        store.AddResult(userId, ResultKey.Of(text), text);
        return true;
    }

    /// <summary>Deletes a passport. A user's results are deleted by the save that contains them.</summary>
    private bool DeleteTexts(string token) =>
        IsUserId(token, out _) || (IsDocumentToken(token) && store.SetPassport(token, null, BackendStore.DocumentLifetime));

    /// <summary>
    /// Returns the user's unclaimed gifts. The one with this token is still among them, but counts as claimed from now on.
    /// </summary>
    private List<GiftFile.Entry> TakePrivateGifts(IEnumerable<GiftFile.Entry> offered, int userId, string claimedToken)
    {
        var claimed = store.GetClaimedGifts(userId);
        var open = offered.Where(gift => gift.UserId == userId && !claimed.Contains(gift.Token)).Take(byte.MaxValue).ToList();
        if (claimedToken.Length > 0 && open.Exists(gift => gift.Token == claimedToken))
            store.ClaimGift(userId, claimedToken);
        return open;
    }
}
