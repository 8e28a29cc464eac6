using System.Security.Cryptography;
using System.Text;

namespace Vek.Cloud.Master;

/// <summary>
/// The header in which a server proves to the master server that it knows the servers' key. Format: the latest challenge for the sender,
/// the host at which clients reach it (empty if that is the sender's address), a random text, and the signature of these three, the
/// endpoint and the request's body.
/// </summary>
internal static class ServerProof
{
    public const string Header = "Server-Proof";

    /// <summary>The header of a response that refuses a proof because its challenge is out of date. It holds the current one.</summary>
    public const string ChallengeHeader = "Server-Challenge";

    /// <summary>Creates a challenge that servers with another key recognize, so that they request this one.</summary>
    public static string CreateChallenge(string key) => FingerprintOf(key) + RandomNumberGenerator.GetHexString(32);

    public static bool IsForKey(string challenge, string key) => challenge.StartsWith(FingerprintOf(key), StringComparison.Ordinal);

    public static string Create(string key, string challenge, string host, string endpoint, byte[] body) =>
        Sign(key, $"{challenge},{host},{RandomNumberGenerator.GetHexString(32)}", endpoint, body);

    public static bool IsSigned(string proof, string key, string endpoint, byte[] body)
    {
        var expected = Sign(key, proof[..proof.LastIndexOf(',')], endpoint, body);
        return CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(proof), Encoding.UTF8.GetBytes(expected));
    }

    private static string FingerprintOf(string key) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(key)), 0, 8);

    /// <param name="endpoint">The end of the URL path, such as "server/lobby/set". A proxy may change what is before it.</param>
    private static string Sign(string key, string text, string endpoint, byte[] body)
    {
        byte[] data = [.. Encoding.UTF8.GetBytes($"{text},{endpoint},"), .. body];
        return $"{text},{Convert.ToHexString(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), data))}";
    }
}
