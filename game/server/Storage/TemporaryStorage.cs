using Grimtread.Server.Contracts;
using Vek.Core.Logging;

namespace Grimtread.Server.Storage;

/// <summary>Texts that the backend keeps for a few hours under a token of its choice. Callbacks run on a bus thread.</summary>
public static class TemporaryStorage
{
    /// <summary>
    /// Stores the text, retrying while the backend does not respond, and calls back with its new token, or with null on failure. A backend
    /// that responds too late keeps an unused copy until it expires.
    /// </summary>
    public static void Save(string? storage, Action<string?>? callback)
    {
        Log.Info("temporary storage :: tried to save temporary data length = " + storage?.Length);
        if (string.IsNullOrEmpty(storage))
        {
            InformManager.ReportError("temporary storage :: tried to save empty temporary data");
            callback?.Invoke(null);
            return;
        }

        var request = new DocumentTemporarySetRequest { Data = { Value = storage } };
        ServiceBus.RequestWithRetries<DocumentTemporarySetResponse>(request, response =>
        {
            if (response == null)
            {
                Log.Info("temporary storage :: temporary save failed by timeout, length =" + storage.Length);
                InformManager.SendMessage("Broker temporary save failed by timeout", important: true);
            }

            callback?.Invoke(response?.Token.Value);
        });
    }

    /// <summary>Calls back with the text (empty for an unknown token), or with null when the backend does not answer.</summary>
    public static void Load(string token, Action<string?>? callback) =>
        ServiceBus.Request<DocumentTemporaryGetResponse>(new DocumentTemporaryGetRequest { Token = { Value = token } }, response =>
        {
            if (response == null)
                InformManager.ReportError("broker :: temporary load failed, timeout");
            callback?.Invoke(response?.Data.Value);
        });
}
