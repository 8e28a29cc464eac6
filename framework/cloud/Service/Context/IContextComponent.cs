namespace Vek.Cloud.Service.Context;

/// <summary>A part of a service context's logic, in one of its fields or added to it. Its marked methods run on its fiber.</summary>
public interface IContextComponent
{
    /// <summary>Called once, when the component is added. The components after it are not there yet.</summary>
    void Init(BaseContext context);
}
