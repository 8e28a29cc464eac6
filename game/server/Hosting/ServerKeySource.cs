using Grimtread.Server.Contracts;
using Grimtread.Server.Storage;
using Vek.Core.Time;

namespace Grimtread.Server.Hosting;

/// <summary>Gets this server the key with which it registers with the master server.</summary>
public static class ServerKeySource
{
    private static readonly TimeSpan RetryPeriod = TimeSpan.FromMilliseconds(100);

    /// <summary>Requests the key until the backend responds. After its restart, the service bus needs a moment to reconnect.</summary>
    public static async Task<string> RequestAsync(CancellationToken cancellation)
    {
        while (true)
        {
            var reply = new TaskCompletionSource<ServerKeyResponse?>(TaskCreationOptions.RunContinuationsAsynchronously);
            ServiceBus.Request<ServerKeyResponse>(new ServerKeyRequest(), reply.SetResult);
            if (await reply.Task.WaitAsync(cancellation) is { } response)
                return response.Key.Value;

            await Task.Delay(RetryPeriod, Clock.Source, cancellation);
        }
    }
}
