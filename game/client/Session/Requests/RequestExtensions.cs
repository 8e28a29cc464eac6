using Vek.Network.Client;
using Vek.Network.GameServer;

namespace Grimtread.Client.Session.Requests;

public static class RequestExtensions
{
    /// <summary>Sends the request on the main connection without waiting for a response.</summary>
    public static void Send<T>(this NetworkRequest<T> request) where T : NetworkRequest<T> => new SendRequestTask(request).Launch();
}
