using Grimtread.Model.Battle;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Saves;
using Grimtread.Server.Players.Social;
using Grimtread.Server.Storage;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Battles;

/// <summary>
/// Applies a player's stored battle results exactly once. The profile's next save names the results that it contains, and the backend marks
/// them in the same transaction; until then they stay stored, and a crash only means that the next login applies them.
/// </summary>
public sealed class BattleResultProcessingComponent : IContextComponent
{
    /// <summary>The wait in milliseconds that leaves a warning, since honest players are paid before their next battle.</summary>
    private const long LongWait = 60_000;

    private readonly Dictionary<int, (string Result, IDisposable Timer)> _retries = []; // by user id, for results that came too soon
    private BaseContext _context = null!;
    private IUserStatusComponent _statusComponent = null!;

    private IBattleResultStorageComponent Storage => _context.GetComponent<IBattleResultStorageComponent>()!;

    public void Init(BaseContext context)
    {
        _context = context;
        _statusComponent = context.GetComponent<IUserStatusComponent>()!;
    }

    /// <summary>Applies the results during a login, saves the profile in any case, and calls back on the fiber.</summary>
    public void OnBattleResultProcessing(IClientPeer peer, Action<SaveOutcome> callback)
    {
        _statusComponent.ResetPassport(peer.RequireProfile().UserId);
        ApplyStoredResults(peer, (profile, hasApplied) => profile.Store(outcome =>
        {
            if (hasApplied && outcome == SaveOutcome.Saved)
                Storage.DeleteResult(profile.UserId);
            _context.Schedule(callback, outcome);
        }));
    }

    /// <summary>Picks up a result that was stored after the login.</summary>
    [PostAuthCompletedHandler]
    public void OnBattleResultProcessing(IClientPeer peer)
    {
        _statusComponent.ResetPassport(peer.RequireProfile().UserId);
        ApplyNewResults(peer);
    }

    /// <summary>Applies what was stored since the login. The player may have been given the next battle already.</summary>
    public void ApplyNewResults(IClientPeer peer) => ApplyStoredResults(peer, (profile, hasApplied) =>
    {
        if (hasApplied)
            profile.StoreOrDisconnect(onSaved: () => Storage.DeleteResult(profile.UserId));
    });

    /// <summary>Charges the result to the player's time. Returns 0, or the milliseconds that the player still lacks.</summary>
    private static long SpendTime(Profile profile, BattleResult result)
    {
        var own = result.OpponentsResult?.Find(other => other.UserId == profile.UserId);
        return own == null ? 0 : PlayTime.Spend(profile.Save.Model.MatchMakingData, result, own);
    }

    private static void Apply(Profile profile, BattleResult result)
    {
        try
        {
            BattleResultApplier.ParseBattleResult(profile, result);
        }
        catch (Exception exception)
        {
            Log.Error($"battle result processing :: result {result.PassportHash} of user id = {profile.UserId} failed: {exception}");
        }
    }

    private void ApplyStoredResults(IClientPeer peer, Action<Profile, bool> onApplied)
    {
        var profile = peer.RequireProfile();
        Storage.LoadResult(profile.UserId, results =>
        {
            if (!peer.IsIn(_context) || peer.GetProfile() != profile)
                return;

            if (_retries.Remove(profile.UserId, out var earlier)) // maybe one of an earlier login
                earlier.Timer.Dispose();

            var hasApplied = false;
            foreach (var result in results.Where(result => !profile.Save.HasApplied(result.PassportHash)))
            {
                if (SpendTime(profile, result) is > 0 and var wait)
                {
                    if (wait > LongWait && result.PassportHash != earlier.Result)
                        Log.Warning($"battle result processing :: a result of user id = {profile.UserId} has to wait for {wait / 1000} s");

                    // Newer results wait, too. Smaller ones would otherwise use up the time for this one again and again.
                    _retries[profile.UserId] = (result.PassportHash, ScheduleRetry(peer, profile, wait));
                    break;
                }

                profile.Save.MarkResultApplied(result.PassportHash);
                Apply(profile, result);
                hasApplied = true;
            }

            profile.GameInventory.InstantSync();
            onApplied(profile, hasApplied);
        });
    }

    private IDisposable ScheduleRetry(IClientPeer peer, Profile profile, long delay) => _context.Schedule(
        () =>
        {
            _retries.Remove(profile.UserId);
            if (peer.IsIn(_context) && peer.GetProfile() == profile)
                ApplyNewResults(peer);
        },
        delay);
}
