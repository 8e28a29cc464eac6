namespace Vek.Cloud.Service.Context;

/// <summary>
/// A part of a service context's logic, discovered in its fields or added explicitly. Its attributed methods run on the context's fiber.
/// </summary>
public interface IContextComponent
{
    /// <summary>Called once when the component is added. Later components have not been added yet.</summary>
    void Init(BaseContext context);
}
