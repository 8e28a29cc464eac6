using Vek.Core.Registry;

namespace Vek.Cloud.Client.Callbacks;

/// <summary>Turns every callback into the event of the same name. It is the first registered target.</summary>
public sealed partial class CloudEvents
    : BaseManager<ICloudEvents, CloudEvents>, ICloudEvents, INetworkCallbacks, IRoomCallbacks, IGroupCallbacks
{
    public CloudEvents() => CallbackManager.Instance.RegisterCallback(this);
}
