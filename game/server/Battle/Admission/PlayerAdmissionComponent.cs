/*
 * Decides whether an actor may enter a battle room. Check first has the presence component verify
 * the session, then loads the battle configuration by the passport's token and looks for the user
 * among its opponents. Each outcome is reported through the callback, possibly after Check has
 * returned. Both components that Init requires must be in the context before this one.
 */
using Grimtread.Model.Battle;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Storage;
using Vek.Cloud.Game;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Logging;

namespace Grimtread.Server.Battle.Admission;

/// <summary>Admits to a room only the users that its configuration lists, and only with the session of their latest lobby login.</summary>
public sealed class PlayerAdmissionComponent : IPlayerAdmission
{
    private IBattleConfigurationStorageComponent _configurations = null!;
    private IPresenceComponent _presence = null!;

    public void Init(BaseContext context)
    {
        _configurations = context.RequireComponent<IBattleConfigurationStorageComponent>();
        _presence = context.RequireComponent<IPresenceComponent>();
    }

    public void Check(Actor actor, RoomPassport passport, Action<bool> callback)
    {
        if (passport.IsOfflineMode)
        {
            Refuse("the battle runs on the client");
            return;
        }

        _presence.VerifySession(actor, status =>
        {
            if (status == null)
                Refuse("the session is not the user's");
            else
                _configurations.Load(passport.Token, CheckParticipation);
        });

        void CheckParticipation(BattleConfiguration? config)
        {
            // The comparison with true covers the missing cases too: without a configuration or an
            // opponent list the result is null, and the user is refused.
            if (config?.BattleOpponents?.Exists(opponent => opponent.UserId == actor.UserId) == true)
                callback(true);
            else
                Refuse("the user is not in the battle");
        }

        void Refuse(string reason)
        {
            // Logs the passport's hash, not its token, because the token is the key that loads the
            // battle configuration.
            Log.Info($"admission :: user id = {actor.UserId} refused for passport hash = {passport.Hash}: {reason}");
            callback(false);
        }
    }
}
