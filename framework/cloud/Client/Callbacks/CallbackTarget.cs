namespace Vek.Cloud.Client.Callbacks;

/// <summary>A callback target that is registered from its construction until it is disposed.</summary>
public abstract class CallbackTarget : ICloudCallback, IDisposable
{
    protected CallbackTarget() => CloudEngine.Instance.RegisterCallbacks(this);

    public virtual void Dispose()
    {
        CloudEngine.Instance.UnRegisterCallbacks(this);
        GC.SuppressFinalize(this);
    }
}
