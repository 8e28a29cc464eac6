using Vek.Core.Registry;

namespace Vek.Cloud.Client.Callbacks;

/// <summary>Calls the registered targets in registration order. A target's exception propagates to the caller.</summary>
public sealed partial class CallbackManager : BaseManager<CallbackManager>
{
    private readonly CallbackList<INetworkCallbacks> _networkTargets = new();
    private readonly CallbackList<IRoomCallbacks> _roomTargets = new();
    private readonly CallbackList<IGroupCallbacks> _groupTargets = new();

    /// <summary>Registers the target for every callback interface it implements. A target registered twice is called twice.</summary>
    public void RegisterCallback(ICloudCallback target)
    {
        _groupTargets.Add(target);
        _roomTargets.Add(target);
        _networkTargets.Add(target);
    }

    public void UnRegisterCallback(ICloudCallback target)
    {
        _groupTargets.Remove(target);
        _roomTargets.Remove(target);
        _networkTargets.Remove(target);
    }
}
