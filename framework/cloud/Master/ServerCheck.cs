using System.Net;
using Microsoft.AspNetCore.Http;
using Vek.Core.Logging;

namespace Vek.Cloud.Master;

/// <summary>
/// Tells the deployment's servers from clients, which can encrypt requests, too, by their <see cref="ServerProof"/>. A recorded proof is
/// useless: it is valid once, and unless it names the server's host, only from the same address.
/// </summary>
internal sealed class ServerCheck(MasterServerSettings settings)
{
    /// <summary>The proofs after which the challenge is replaced, so that the used ones needn't be remembered.</summary>
    private const int MaxProofs = 1000;

    private readonly IPNetwork[] _networks = [.. settings.ServerNetworks.Select(IPNetwork.Parse)];
    private readonly RepeatedWarning _clientWarning = new();
    private readonly RepeatedWarning _serverWarning = new();
    private readonly Lock _lock = new();
    private readonly HashSet<string> _proofs = [];
    private string _challenge = ServerProof.CreateChallenge(settings.ServerKey);

    /// <summary>
    /// Returns the host at which clients reach the server that has sent the request, or null if the request doesn't come from a server.
    /// </summary>
    public async Task<string?> IdentifyAsync(HttpContext context, string endpoint)
    {
        var sender = EncryptedEndpoint.SenderOf(context);
        var proof = context.Request.Headers[ServerProof.Header].ToString();
        if (proof.Split(',') is not [var challenge, var host, _, _])
            return Refuse(sender, "it hasn't proved that it is a server of this version", _clientWarning);

        var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body, context.RequestAborted);
        body.Position = 0;
        context.Request.Body = body;
        var isSigned = ServerProof.IsSigned(proof, settings.ServerKey, endpoint, body.ToArray());
        lock (_lock)
        {
            var expected = host.Length > 0 ? _challenge : $"{_challenge} {sender}";
            if (challenge != expected)
            {
                context.Response.Headers[ServerProof.ChallengeHeader] = expected;
                return isSigned && challenge.StartsWith(_challenge, StringComparison.Ordinal)
                    ? Refuse(sender, "its address has changed", _serverWarning)
                    : null;
            }

            if (!isSigned)
                return Refuse(sender, "it isn't connected to the backend's service bus, or has another version", _clientWarning);

            if (!_proofs.Add(proof))
                return Refuse(sender, "its request has been sent before", _clientWarning);

            if (_proofs.Count == MaxProofs)
            {
                _proofs.Clear();
                _challenge = ServerProof.CreateChallenge(settings.ServerKey);
            }
        }

        // After the proof, so that clients can't keep this warning from the log.
        if (_networks.Length > 0 && !_networks.Any(network => network.Contains(sender)))
            return Refuse(sender, "it is outside \"server_networks\"", _serverWarning);

        return host.Length > 0 ? host : IPAddress.IsLoopback(sender) ? settings.PublicHost : sender.ToString();
    }

    private static string? Refuse(IPAddress sender, string reason, RepeatedWarning warning)
    {
        warning.Report($"master :: {sender} can't register: {reason}");
        return null;
    }
}
