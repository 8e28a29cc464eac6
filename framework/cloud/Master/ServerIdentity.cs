using System.Globalization;
using Vek.Network.Web;

namespace Vek.Cloud.Master;

/// <summary>This process's identity as a server. The master server's endpoints for servers need it.</summary>
public sealed class ServerIdentity
{
    private readonly ProofHandler _proofs;
    private readonly HttpClient _http;

    /// <param name="requestKey">
    /// Requests the <see cref="MasterServerSettings.ServerKey"/>, which changes when the master server restarts.
    /// </param>
    /// <param name="publicHost">
    /// The host at which clients reach this server, or null if that is the address from which the master server receives its requests.
    /// </param>
    public ServerIdentity(Func<CancellationToken, Task<string>> requestKey, string? publicHost = null)
    {
        _proofs = new ProofHandler(requestKey, ToAscii(publicHost));
        _http = new HttpClient(_proofs) { Timeout = Timeout.InfiniteTimeSpan };
    }

    /// <summary>Requests the key in the background, so that the first request to the master server needn't wait for it.</summary>
    public async void Prepare()
    {
        using var timeout = new CancellationTokenSource(DefaultClient.Timeout);
        await _proofs.UpdateKeyAsync(timeout.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
    }

    /// <summary>Creates a request for an endpoint that only servers can use. It is not logged.</summary>
    public WebRequest<T> CreateRequest<T>(string url, object data)
        where T : class =>
        new(url, data, silence: true, new WebClient(keepAlive: false, DefaultClient.Timeout, _http));

    /// <summary>Returns the form in which the host can be in a header, such as "xn--mnchen-3ya.example", or an empty text for null.</summary>
    private static string ToAscii(string? host) => host == null ? string.Empty : new IdnMapping().GetAscii(host);

    private sealed class ProofHandler(Func<CancellationToken, Task<string>> requestKey, string host)
        : DelegatingHandler(WebConnection.CreateHandler())
    {
        private volatile string _challenge = string.Empty;
        private volatile string _key = string.Empty;

        public async Task UpdateKeyAsync(CancellationToken cancellationToken) => _key = await requestKey(cancellationToken);

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var response = await SendWithProofAsync(request, cancellationToken);
            if (!response.Headers.TryGetValues(ServerProof.ChallengeHeader, out var challenge))
                return response;

            response.Dispose();
            _challenge = challenge.First();
            return await SendWithProofAsync(request, cancellationToken);
        }

        private async Task<HttpResponseMessage> SendWithProofAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            try
            {
                if (_challenge.Length > 0 && !ServerProof.IsForKey(_challenge, _key))
                    await UpdateKeyAsync(cancellationToken);
            }
            catch (OperationCanceledException exception)
            {
                throw new TimeoutException("The backend doesn't respond on this server's service bus, or has an older version", exception);
            }

            var endpoint = string.Concat(request.RequestUri!.Segments.TakeLast(3));
            var body = await request.Content!.ReadAsByteArrayAsync(cancellationToken);
            request.Headers.Remove(ServerProof.Header);
            request.Headers.Add(ServerProof.Header, ServerProof.Create(_key, _challenge, host, endpoint, body));
            return await base.SendAsync(request, cancellationToken);
        }
    }
}
