using System.Net;
using Vek.Core.Registry;
using Vek.Core.Time;

namespace Vek.Network.Transport;

/// <summary>
/// Looks up the addresses of hosts on other threads. A lookup can outlast the timeout of the connection that needs it, so the result of a
/// slow one also serves the next attempts. A fast one is repeated for each, because the host may have moved.
/// </summary>
public static class HostLookup
{
    /// <summary>A lookup is used again until this many times its duration has passed since its start.</summary>
    private const int ReuseFactor = 5;

    private static readonly Dictionary<string, Lookup> Lookups = [];
    private static Func<string, Task<IPAddress[]>> _resolve = Dns.GetHostAddressesAsync;

    /// <summary>Returns the addresses in the order in which the system prefers them, at least one. Fails if there is none.</summary>
    public static Task<IPAddress[]> GetAddressesAsync(string host)
    {
        lock (Lookups)
        {
            if (!Lookups.TryGetValue(host, out var lookup) || lookup.IsOutdated)
                Lookups[host] = lookup = new Lookup(host);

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

    private sealed class Lookup
    {
        private readonly Stopwatch _age = Stopwatch.StartNew();
        private long _lifetime; // in milliseconds

        public Lookup(string host) => Addresses = Task.Run(async () =>
        {
            var addresses = await ResolveAsync(host);
            _lifetime = ReuseFactor * _age.ElapsedMilliseconds;
            return addresses;
        });

        public Task<IPAddress[]> Addresses { get; }

        public bool IsOutdated =>
            Addresses.IsCompleted && (!Addresses.IsCompletedSuccessfully || _age.ElapsedMilliseconds > _lifetime);
    }
}
