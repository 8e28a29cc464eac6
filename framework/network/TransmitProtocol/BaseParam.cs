using System.Runtime.CompilerServices;
using Vek.Core.Logging;
using Vek.Core.Pools;

namespace Vek.Network.TransmitProtocol;

/// <summary>
/// One value of a message. It knows its bytes on the wire and whether it was set; an optional one that was not set takes no bytes.
/// </summary>
public abstract class BaseParam : IPoolCounter, IPoolElement, IParam
{
    /// <summary>A remark about this parameter for log lines.</summary>
    public string? DebugData;

    protected BaseParam(bool isOptional = false) => IsOptional = isOptional;

    /// <summary>May be left out of the message. Part of the wire format: both ends must agree.</summary>
    public bool IsOptional { get; init; }

    /// <summary>The message or record that holds this parameter, for log lines.</summary>
    public virtual string? OwnerData { get; set; }

    /// <summary>A value was set or read.</summary>
    public virtual bool IsInitialized { get; set; }

    public virtual bool IsValid => IsOptional || IsInitialized;

    public virtual bool IsPoolElement { get; set; }

    public virtual bool IsPoolable => true;

    /// <summary>Does nothing: the message that holds a parameter is counted, not the parameter.</summary>
    public virtual void Retain()
    {
    }

    /// <summary>Hands the parameter back to the network pool at once.</summary>
    public virtual void Release() => NetworkPool.PutBackParam(this);

    public abstract void Write(IWriter writer);

    public abstract void Read(IReader reader);

    /// <summary>Forgets the value, ready for the next use.</summary>
    public virtual void Cleanup() => IsInitialized = false;

    /// <summary>Reports a value that is asked for though nobody set it. The caller goes on with whatever is stored.</summary>
    protected void CheckInitialized()
    {
        if (!IsInitialized)
            ReportNotInitialized();
    }

    private void ReportNotInitialized() => Log.Error(
        $"Calling value of no initialized param {GetType().Name} {OwnerData} {DebugData} {RuntimeHelpers.GetHashCode(this)} ");
}
