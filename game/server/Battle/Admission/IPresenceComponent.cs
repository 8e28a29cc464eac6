using Grimtread.Model.Social;
using Vek.Cloud.Server;

namespace Grimtread.Server.Battle.Admission;

/// <summary>Reads the presence records, in which the lobby notes each user's current session and battle.</summary>
public interface IPresenceComponent : IContextComponent
{
    /// <summary>Loads the user's presence and calls back on the context's fiber; with null when the backend does not respond.</summary>
    void Load(int userId, Action<UserStatus?> callback);
}
