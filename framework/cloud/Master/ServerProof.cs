using System.Security.Cryptography;
using System.Text;

namespace Vek.Cloud.Master;

/// <summary>
/// The header in which a server proves to the master server that it knows the servers' password. Format: the latest challenge for the
/// sender, the host at which clients reach it (empty if that is the sender's address), a random text, and the signature of these three, the
/// endpoint and the request's body.
/// </summary>
internal static class ServerProof
{
    public const string Header = "Server-Proof";

    /// <summary>The header of a response that refuses a proof because its challenge is out of date. It holds the current one.</summary>
    public const string ChallengeHeader = "Server-Challenge";

    public static string Create(string password, string challenge, string host, string endpoint, byte[] body) =>
        Sign(password, $"{challenge},{host},{RandomNumberGenerator.GetHexString(32)}", endpoint, body);

    public static bool IsSigned(string proof, string password, string endpoint, byte[] body)
    {
        var expected = Sign(password, proof[..proof.LastIndexOf(',')], endpoint, body);
        return CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(proof), Encoding.UTF8.GetBytes(expected));
    }

    /// <param name="endpoint">The end of the URL path, such as "server/lobby/set". A proxy may change what is before it.</param>
    private static string Sign(string password, string text, string endpoint, byte[] body)
    {
        byte[] data = [.. Encoding.UTF8.GetBytes($"{text},{endpoint},"), .. body];
        return $"{text},{Convert.ToHexString(HMACSHA256.HashData(Encoding.UTF8.GetBytes(password), data))}";
    }
}
