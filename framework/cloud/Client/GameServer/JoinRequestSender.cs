using Vek.Cloud.Messages;
using Vek.Network.Client;
using Vek.Network.GameServer;

namespace Vek.Cloud.Client.GameServer;

/// <summary>Sends the room and group requests whose response matters only when it carries an error.</summary>
internal static class JoinRequestSender
{
    /// <param name="onFailed">Receives the server's error, or <see cref="ErrorCode.Undefined"/> when no response came.</param>
    public static void Send<TResponse>(INetworkRequest request, Func<TResponse, ErrorParam> errorOf, Action<Error> onFailed)
        where TResponse : class, INetworkResponse
    {
        var task = new SendRequestTask<TResponse>(request);
        task.AddOnComplete(_ =>
        {
            if (errorOf(task.Response!).Value is { IsExist: true } error)
                onFailed(error);
        });
        task.AddOnFail(_ => onFailed(new Error(ErrorCode.Undefined)));
        task.Launch();
    }
}
