/*
 * Leads from a user's status to a match that the user can re-enter, through a chain of callbacks.
 * Start asks for the status, OnStatus uses its token to load a passport, OnPassport drops old
 * passports and finished battles, and LoadMatch builds the match from the stored battle
 * configuration. A step that finds nothing ends the chain by reporting nulls. The last step can
 * still report a valid passport with a null match, so the receiver has to test both values.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Grimtread.Server.Contracts;
using Grimtread.Server.Storage;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Grimtread.Server.Lobby.Login;

/// <summary>Looks for a running battle that a user who logs in can return to.</summary>
/// <param name="callback">Gets the passport and the match, or nulls when there is no such battle.</param>
internal sealed class RejoinCheck(BaseContext context, int userId, Action<RoomPassport?, MatchConfig?> callback)
{
    /// <summary>The age beyond which a passport no longer leads to a battle, in milliseconds.</summary>
    private const long MaxPassportAge = 101_999;

    public void Start() =>
        context.SendServiceRequest<GetUserStatusResponse>(new GetUserStatusRequest { UserId = { Value = userId } }, OnStatus);

    private void OnStatus(GetUserStatusResponse? response)
    {
        // A null response makes the token null too, so a failed status request and a user without
        // a token both end in the same report of nulls.
        var token = response?.UserStatus.PassportToken.ValueOrDefault;
        if (response == null)
            Log.Error("authorization :: can not get user status");
        else
            Log.Info($"authorization :: passport token received from status token = {Secret.Mask(token)} user id = {userId}");

        if (string.IsNullOrEmpty(token))
            callback(null, null);
        else
            context.GetComponent<IPassportStorageComponent>()!.LoadPassport(token, OnPassport);
    }

    private void OnPassport(RoomPassport? passport)
    {
        // The limit itself still passes: a passport aged 101,999 ms is accepted, one aged 102,000
        // ms is not.
        if (passport is null || TimeInfo.GlobalTimestamp - passport.CreationTimestamp > MaxPassportAge)
        {
            callback(null, null);
            return;
        }

        context.GetComponent<IBattleResultStorageComponent>()!.LoadResult(userId, results =>
        {
            // The results belong to the user, not to one battle, so the passport's hash is what
            // ties a result to this battle.
            if (results.Exists(result => result.PassportHash == passport.Hash))
                callback(null, null); // the battle is over
            else
                LoadMatch(passport);
        });
    }

    private void LoadMatch(RoomPassport passport) => context.GetComponent<IBattleConfigurationStorageComponent>()!.Load(
        passport.Token, configuration => callback(passport, CreateMatchConfig(configuration)));

    private MatchConfig? CreateMatchConfig(BattleConfiguration? configuration)
    {
        // A null here covers a missing configuration, a missing opponent list and a user who did
        // not take part, which is why the next line can use the configuration without another null
        // test.
        var own = configuration?.BattleOpponents?.Find(opponent => opponent.UserId == userId);
        return own == null || !configuration!.GameMode.IsSuitableForReconnect() ? null : new MatchConfig
        {
            GameMode = configuration.GameMode,
            GameModifier = configuration.GameModifier,
            TeamMode = configuration.TeamMode,
            MapIdentifier = configuration.MapIdentifier,
            BattleRotationIdentifier = own.BattleRotationIdentifier,
            VehicleIdentifier = own.VehicleIdentifier,
        };
    }
}
