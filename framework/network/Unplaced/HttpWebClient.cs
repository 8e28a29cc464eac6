/*
 * Sends GET and POST requests and passes the response text or the failure to a callback. Both go
 * through Exchange, which borrows a client from the static pool, awaits the whole body and gives
 * the client back. Exchange returns request errors as values, because an exception that leaves an
 * async void method can't be caught by its caller.
 */
using System.Collections.Specialized;
using Vek.Network.Web;

namespace Vek.Network.Unplaced;

/// <summary>A web client over pooled connections that stay open between requests.</summary>
public sealed class HttpWebClient : IWebClient
{
    public async void SendGetRequest(string url, Action<string?, Exception?> resultHandler)
    {
        var (text, failure) = await Exchange(client => client.GetAsync(url));
        ResultHandler.Invoke(resultHandler, text, failure);
    }

    public async void SendPostRequest(string url, NameValueCollection postData, Action<string?, Exception?> resultHandler)
    {
        // The form is built inside the lambda, so an error in building it also reaches the handler
        // as a failure.
        var (text, failure) = await Exchange(client => client.PostAsync(url, FormContent.Of(postData)));
        ResultHandler.Invoke(resultHandler, text, failure);
    }

    /// <summary>Does nothing: the HTTP clients are owned by the pool.</summary>
    public void Dispose()
    {
    }

    private static async Task<(string? Text, Exception? Failure)> Exchange(Func<HttpClient, Task<HttpResponseMessage>> send)
    {
        var client = Pool.Pop();
        try
        {
            using var response = await send(client).ConfigureAwait(false);
            // An unsuccessful status becomes a failure without text, and the body is dropped. A
            // 404 gives the message "NotFound".
            if (!response.IsSuccessStatusCode)
                return (null, new HttpRequestException(response.StatusCode.ToString(), null, response.StatusCode));

            return (await response.Content.ReadAsStringAsync().ConfigureAwait(false), null);
        }
        catch (Exception exception)
        {
            return (null, exception);
        }
        finally
        {
            Pool.Push(client);
        }
    }

    /// <summary>Pool of HTTP clients, one per request. When it is exhausted, further requests share one fallback client.</summary>
    public static class Pool
    {
        public const int PoolSize = 64;

        private static readonly Lock Sync = new();
        private static readonly HttpClient?[] Clients = new HttpClient?[PoolSize];
        private static readonly HttpClient Master = CreateDefaultClient();
        /// <summary>
        /// Also the index of the next slot to lend. After two Pops it is 2; the first client to
        /// return goes into slot 1, whichever slot it came from, and is lent next.
        /// </summary>
        private static int _currentAllocatedCount;

        public static HttpClient Pop()
        {
            lock (Sync)
            {
                return _currentAllocatedCount == PoolSize
                    ? Master
                    : Clients[_currentAllocatedCount++] ?? CreateDefaultClient();
            }
        }

        public static void Push(HttpClient? client)
        {
            lock (Sync)
            {
                // The fallback client never took a slot, so counting down for it would free the
                // slot of a client still in use. For the same reason, push a popped client only
                // once.
                if (client != null && client != Master)
                    Clients[--_currentAllocatedCount] = client;
            }
        }

        public static HttpClient CreateDefaultClient()
        {
            // A request that exceeds either limit throws, which Exchange reports as a failure.
            var client = new HttpClient(WebConnection.CreateHandler())
            {
                Timeout = TimeSpan.FromSeconds(5), MaxResponseContentBufferSize = WebClient.MaxResponseSize,
            };
            client.DefaultRequestHeaders.UserAgent.ParseAdd("VekEngine/1.0 (compatible; Vek/1.0)");
            return client;
        }
    }
}
