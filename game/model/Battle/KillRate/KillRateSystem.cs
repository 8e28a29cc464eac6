/*
 * Turns vehicle deaths into events about the killer. OnVehicleDestroyed does the work in a fixed
 * order: it ends the victim's streak, finds the killer, and then raises first blood, streak and
 * revenge. Listeners subscribe by marking methods with the attributes that GetCustomHandlers maps
 * to the private events. Streaks and last killers are kept per owner id, so they outlast a single
 * vehicle.
 */
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Rules;
using Vek.Core.Time;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.KillRate;

/// <summary>Detects notable kills: first blood, kill streaks and revenge. A death without a killer only ends the victim's streak.</summary>
public sealed class KillRateSystem : IGameWorldSystem
{
    private readonly Dictionary<byte, ScoreItem> _killRateResult = []; // by owner
    private readonly Dictionary<byte, byte> _revengeResult = []; // by victim, the last killer
    private GameWorld _gameWorld = null!;
    private bool _wasFirstBlood;

    private event Action<byte>? _onFirstBloodHappened;

    private event Action<byte, int>? _onMultiKillHappened;

    private event Action<byte>? _onRevengeHappened;

    public void Init(GameWorld gameWorld) => _gameWorld = gameWorld;

    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
    [
        HandlerInfo.Create<FirstBloodHappenedHandlerAttribute, Action<byte>>(handler => _onFirstBloodHappened += handler),
        HandlerInfo.Create<MultiKillHappenedHandlerAttribute, Action<byte, int>>(handler => _onMultiKillHappened += handler),
        HandlerInfo.Create<RevengeHappenedHandlerAttribute, Action<byte>>(handler => _onRevengeHappened += handler),
    ];

    [VehicleDestroyedHandler]
    public void OnVehicleDestroyed(Vehicle vehicle)
    {
        // Comes before the killer check, so that a death without a killer ends the streak too.
        _killRateResult.Remove(vehicle.OwnerId);
        if (vehicle.GetKiller(_gameWorld) is not { } killer)
            return;

        if (!_wasFirstBlood)
        {
            _wasFirstBlood = true;
            _onFirstBloodHappened?.Invoke(killer);
        }

        _onMultiKillHappened?.Invoke(killer, CountKill(killer));
        _revengeResult[vehicle.OwnerId] = killer;
        // Owner 2 kills 1, which stores 1 -> 2. When 1 then kills 2, the entry of 1 names 2, so it
        // is revenge. Removing the entry keeps the next kill of 2 from counting again.
        if (_revengeResult.TryGetValue(killer, out var killerBefore) && killerBefore == vehicle.OwnerId)
        {
            _revengeResult.Remove(killer);
            _onRevengeHappened?.Invoke(killer);
        }
    }

    private int CountKill(byte killer)
    {
        var now = TimeInfo.GlobalTimestamp;
        // The window runs from the previous kill, not the first: with a KillSequence of 10 s,
        // kills at 0, 9 and 18 s count 1, 2 and 3, and one at 29 s starts again at 1.
        var count = _killRateResult.TryGetValue(killer, out var last)
            && now - last.Timestamp <= GameConfigStorage.ConfigModel.Gameplay.KillSequence * 1000
                ? last.Counter + 1
                : 1;
        _killRateResult[killer] = new ScoreItem(now, count);
        return count;
    }

    /// <param name="Timestamp">Time of the last kill.</param>
    /// <param name="Counter">Kills in a row.</param>
    private readonly record struct ScoreItem(long Timestamp, int Counter);
}
