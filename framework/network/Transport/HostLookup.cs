using System.Net;
using Vek.Core.Registry;
using Vek.Core.Time;

namespace Vek.Network.Transport;

/// <summary>
/// Looks up the addresses of hosts on other threads. A lookup can outlast the timeout of the connection that needs it: its result then
/// serves the next attempt.
/// </summary>
public static class HostLookup
{
    /// <summary>Milliseconds from its start for which a lookup is used again.</summary>
    private const long Lifetime = 30_000;

    private static readonly Dictionary<string, Lookup> Lookups = [];
    private static Func<string, Task<IPAddress[]>> _resolve = Dns.GetHostAddressesAsync;

    /// <summary>Returns the addresses in the order in which the system prefers them, at least one. Fails if there is none.</summary>
    public static Task<IPAddress[]> GetAddressesAsync(string host)
    {
        lock (Lookups)
        {
            if (!Lookups.TryGetValue(host, out var lookup) || lookup.IsOutdated)
                Lookups[host] = lookup = new Lookup(Task.Run(() => ResolveAsync(host)));

            return lookup.Addresses;
        }
    }

    /// <summary>Lets a test play the name server.</summary>
    public static void Replace(Func<string, Task<IPAddress[]>> resolve)
    {
        ProcessState.OnReset(Reset);
        lock (Lookups)
        {
            Lookups.Clear();
            _resolve = resolve;
        }
    }

    /// <summary>Restores the system's name resolution.</summary>
    public static void Reset() => Replace(Dns.GetHostAddressesAsync);

    private static async Task<IPAddress[]> ResolveAsync(string host)
    {
        var addresses = await _resolve(host);
        return addresses.Length > 0
            ? [.. addresses.Select(address => address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address).Distinct()]
            : throw new InvalidDataException("The name has no address");
    }

    private sealed class Lookup(Task<IPAddress[]> addresses)
    {
        private readonly Stopwatch _age = Stopwatch.StartNew();

        public Task<IPAddress[]> Addresses => addresses;

        public bool IsOutdated =>
            addresses.IsCompleted && (!addresses.IsCompletedSuccessfully || _age.ElapsedMilliseconds > Lifetime);
    }
}
