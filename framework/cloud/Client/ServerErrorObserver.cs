/*
 * Subscribes to the server's error events on construction and passes on the errors that are
 * present.
 */
using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Messages;
using Vek.Core.Registry;
using Vek.Network.Client;

namespace Vek.Cloud.Client;

/// <summary>Turns a server's error events into <see cref="INetworkCallbacks.OnServerError"/>.</summary>
internal sealed class ServerErrorObserver : IBaseManager
{
    public ServerErrorObserver() => _ = new NetworkEventObserver<ServerErrorEvent>(OnServerError);

    private static void OnServerError(ServerErrorEvent e)
    {
        // The pattern drops a null as well as an error whose IsExist is false.
        if (e.Error.Value is { IsExist: true } error)
            CallbackManager.Instance.OnServerError(error);
    }
}
