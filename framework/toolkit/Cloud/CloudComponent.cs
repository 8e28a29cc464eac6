using Vek.Cloud.Client;
using Vek.Cloud.Client.Callbacks;
using Vek.Engine.Objects;

namespace Vek.Toolkit.Cloud;

/// <summary>A component that is registered for the cloud callbacks while it is enabled.</summary>
public abstract class CloudComponent : Component, ICloudCallback
{
    protected override void OnEnabled() => CloudEngine.Instance.RegisterCallbacks(this);

    protected override void OnDisabled() => CloudEngine.Instance.UnRegisterCallbacks(this);
}
