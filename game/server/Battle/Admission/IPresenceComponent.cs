using Grimtread.Model.Social;
using Vek.Cloud.Server;

namespace Grimtread.Server.Battle.Admission;

/// <summary>Reads the presence records, in which the lobby notes each user's current session and battle.</summary>
public interface IPresenceComponent : IContextComponent
{
    /// <summary>Calls back on the context's fiber; with null when the backend does not answer.</summary>
    void Load(int userId, Action<UserStatus?> callback);
}
