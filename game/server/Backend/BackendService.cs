using Grimtread.Server.Backend.Database;
using Grimtread.Server.Contracts;
using Vek.Cloud.Service.Context;
using Vek.Network.Service;

namespace Grimtread.Server.Backend;

/// <summary>
/// Base of the backend's services. When the database fails, a handler either responds with a failure through <see cref="OrFallback"/>, or
/// lets the exception leave the request without a response: a refused save would be final, whereas a timeout makes the sender retry.
/// </summary>
public abstract class BackendService : IContextComponent
{
    public virtual void Init(BaseContext context)
    {
    }

    protected static T CreateResponse<T>(IServiceRequest request)
        where T : IServiceResponse =>
        (T)ServiceOperationFactory.CreateResponse(request)!;

    protected static T OrFallback<T>(Func<T> operation, T fallback)
    {
        try
        {
            return operation();
        }
        catch (DatabaseException exception)
        {
            InformManager.ReportError(exception.Message);
            return fallback;
        }
    }
}
