/*
 * Fetches a user's presence by sending a service request through the context given to Init, so
 * Init must run before Load.
 */
using Grimtread.Model.Social;
using Grimtread.Server.Contracts;
using Grimtread.Server.Storage;
using Vek.Cloud.Server;

namespace Grimtread.Server.Battle.Admission;

/// <summary>Reads presence records from the backend.</summary>
public sealed class RemotePresenceComponent : IPresenceComponent
{
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    public void Load(int userId, Action<UserStatus?> callback)
    {
        var request = new GetUserStatusRequest();
        request.UserId.Value = userId;
        // A missing response becomes a null status, which VerifySession treats as a failed check.
        _context.SendServiceRequest<GetUserStatusResponse>(request, response => callback(response?.UserStatus.Value));
    }
}
