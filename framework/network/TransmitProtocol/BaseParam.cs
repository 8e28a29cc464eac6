using System.Runtime.CompilerServices;
using Vek.Core.Logging;
using Vek.Core.Pools;

namespace Vek.Network.TransmitProtocol;

/// <summary>A serializable field of a message, which tracks whether it was set. An unset optional parameter is not written.</summary>
public abstract class BaseParam : IPoolCounter, IPoolElement, IParam
{
    /// <summary>Optional description of this parameter for logs.</summary>
    public string? DebugData;

    protected BaseParam(bool isOptional = false) => IsOptional = isOptional;

    /// <summary>Whether the parameter may be omitted. Part of the wire format, so it must match on both sides.</summary>
    public bool IsOptional { get; init; }

    /// <summary>Name of the message or record that contains this parameter, for logs.</summary>
    public virtual string? OwnerData { get; set; }

    /// <summary>True once a value has been set or read.</summary>
    public virtual bool IsInitialized { get; set; }

    public virtual bool IsValid => IsOptional || IsInitialized;

    public virtual bool IsPoolElement { get; set; }

    public virtual bool IsPoolable => true;

    /// <summary>Does nothing: only the containing message is reference counted.</summary>
    public virtual void Retain()
    {
    }

    /// <summary>Returns the parameter to the <see cref="NetworkPool"/> immediately.</summary>
    public virtual void Release() => NetworkPool.PutBackParam(this);

    public abstract void Write(IWriter writer);

    public abstract void Read(IReader reader);

    /// <summary>Clears the value for reuse.</summary>
    public virtual void Cleanup() => IsInitialized = false;

    /// <summary>Logs an error if the value is unset. Doesn't throw.</summary>
    protected void CheckInitialized()
    {
        if (!IsInitialized)
            ReportNotInitialized();
    }

    private void ReportNotInitialized() => Log.Error(
        $"Calling value of no initialized param {GetType().Name} {OwnerData} {DebugData} {RuntimeHelpers.GetHashCode(this)} ");
}
