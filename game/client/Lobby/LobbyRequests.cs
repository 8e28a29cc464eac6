using Grimtread.Client.UI.Dialogs;
using Vek.Core.Tasks;
using Vek.Engine.Routines;

namespace Grimtread.Client.Lobby;

public static class LobbyRequests
{
    /// <summary>Launches a request and returns whether it succeeded. A refused or unanswered request shows a message.</summary>
    public static async Task<bool> SendAsync<T>(this SubscribableTask<T> request, CancellationToken cancellation)
        where T : SubscribableTask<T>
    {
        bool? hasSucceeded = null;
        request.AddOnComplete(_ => hasSucceeded = true);
        request.AddOnFail(_ => hasSucceeded = false);
        request.Launch();
        await Step.Until(() => hasSucceeded != null, cancellation);
        if (hasSucceeded == false)
            LobbyInfoWindow.ShowRequestFailed();
        return hasSucceeded == true;
    }
}
