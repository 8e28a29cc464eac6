using Vek.Network.Service;

namespace Vek.Network.TransmitProtocol;

/// <summary>The name and type of a service bus channel.</summary>
public sealed class ServiceChannelParam(bool isOptional) : ParamsCollection(isOptional)
{
    private readonly StringParam _channelName = new();
    private readonly ByteParam _channelType = new();

    public ServiceChannelParam()
        : this(false)
    {
    }

    public ServiceChannelParam(IServiceChannel channel)
        : this(false) => Value = channel;

    public string ChannelName => _channelName.Value;

    public ServiceChannelType ChannelType => (ServiceChannelType)_channelType.Value;

    /// <summary>The channel, as a new object on each read, or null if unset.</summary>
    public IServiceChannel? Value
    {
        get => IsInitialized ? new BaseServiceChannel(ChannelName, ChannelType) : null;

        set
        {
            ArgumentNullException.ThrowIfNull(value);
            _channelName.Value = value.Name;
            _channelType.Value = (byte)value.Type;
        }
    }
}
