using System.Security.Cryptography;
using Vek.Core.Time;

namespace Vek.Network.Service;

public enum ServiceChannelType : byte
{
    Queue = 0,
    Topic = 1,
}

/// <summary>A named queue or topic of the service bus.</summary>
public interface IServiceChannel
{
    string Name { get; }

    ServiceChannelType Type { get; }
}

public class BaseServiceChannel(string name, ServiceChannelType type) : IServiceChannel
{
    public string Name { get; } = name;

    public ServiceChannelType Type { get; } = type;
}

/// <summary>The queue on which one process receives the responses to its requests.</summary>
public sealed class PrivateChannel(string name) : BaseServiceChannel(name, ServiceChannelType.Queue)
{
    /// <summary>
    /// Creates a channel with a random name. Uses a cryptographic generator, because the shared one has the same seed in processes that
    /// start together.
    /// </summary>
    public PrivateChannel()
        : this("p_" + (TimeInfo.GlobalTimestamp + RandomNumberGenerator.GetInt32(100_000, 999_999)))
    {
    }
}
