using Grimtread.Model.Messages;
using Grimtread.Server.Contracts;

namespace Grimtread.Server.Storage;

/// <summary>Texts that the backend collects under a token: a user's battle results, or a battle's passport.</summary>
public static class CumulativeStorage
{
    /// <summary>
    /// Stores the text, retrying while the backend does not respond; the backend ignores duplicates. Calls back on a bus thread with
    /// whether the text is stored.
    /// </summary>
    public static void Save(string token, string? data, Action<bool>? callback = null)
    {
        if (string.IsNullOrEmpty(data))
        {
            InformManager.ReportError("broker :: cumulative storage tried to save empty data");
            callback?.Invoke(false);
            return;
        }

        var request = new DocumentCumulativeSetRequest { Token = { Value = token }, Data = { Value = data } };
        ServiceBus.RequestWithRetries<DocumentCumulativeSetResponse>(request, response =>
        {
            if (response == null)
                InformManager.ReportError("broker :: cumulative save failed, timeout");
            callback?.Invoke(response is { Successfully.Value: true });
        });
    }

    /// <summary>
    /// Loads the token's texts, as many as fit into one message. Calls back on a bus thread, and not at all without a response.
    /// </summary>
    /// <param name="previousKey">The <see cref="ResultKey"/> of the result behind which to start, or null to start with the first.</param>
    public static void Load(string token, Action<List<string>>? callback, string? previousKey = null)
    {
        var request = new DocumentCumulativeGetRequest { Token = { Value = token } };
        if (previousKey != null)
            request.PreviousKey.Value = previousKey;
        ServiceBus.Request<DocumentCumulativeGetResponse>(request, response =>
        {
            if (response == null)
                InformManager.ReportError("broker :: cumulative load failed, timeout");
            else
                callback?.Invoke(response.Data.Params.Values<string>());
        });
    }

    public static void Delete(string token) =>
        ServiceBus.Request<DocumentCumulativeDeleteResponse>(new DocumentCumulativeDeleteRequest { Token = { Value = token } }, response =>
        {
            if (response == null)
                InformManager.ReportError("broker :: cumulative delete failed, timeout");
        });
}
