using Grimtread.Model.Social;
using Vek.Cloud.Players;

namespace Grimtread.Server.Battle.Admission;

public static class PresenceExtensions
{
    /// <summary>
    /// Proves that the actor is the user it claims to be: calls back with the user's presence if the actor knows the session id of the
    /// user's latest lobby login, otherwise with null.
    /// </summary>
    public static void VerifySession(this IPresenceComponent presence, Actor actor, Action<UserStatus?> callback)
    {
        // 0 is what the backend reports for a user who never logged in, and negative user ids are bots.
        if (actor.SessionId == 0 || actor.UserId < 1)
            callback(null);
        else
            presence.Load(actor.UserId, status => callback(status?.SessionId == actor.SessionId ? status : null));
    }
}
