using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Simulation.Characters;

namespace Vek.Simulation.Ammunition;

/// <summary>
/// Periodically damages the characters in a shot's area, on either a shared or a per-victim timer. Ends the shot when it finishes.
/// </summary>
public sealed class AmmoDamageOverTime : IAmmoComponent
{
    // The last damage is due exactly at the end, so allow one more tick for it.
    private const long LastDamageDelay = 33;

    private readonly Dictionary<Character, long> _lastDamages = [];
    private long _nextDamageTimestamp;
    private long _overtimeFinishedTimestamp;
    private float _firstDamageDelay;
    private long _period;
    private int _count;
    private int _damage;
    private bool _isPeriodPersonal;
    private bool _isFirstUpdate = true;

    public AmmoControl AmmoControl { get; private set; } = null!;

    public bool IsActive { get; private set; }

    public void Setup(AmmoControl ammoControl)
    {
        AmmoControl = ammoControl;
        IsActive = true;
        switch (ammoControl.Ammo)
        {
            case Grenade { GrenadeConfig: var config }:
                _damage = config.DamageOverTimeValue;
                _period = TimeInfo.ToMilliseconds(config.DamageOverTimePeriod);
                _count = config.DamageOverTimeCount;
                _isPeriodPersonal = config.DamageOverTimePersonal;
                _firstDamageDelay = config.ExplosionDelay;
                break;

            case AttackZone { AttackZoneConfig: var config }:
                _damage = config.Damage;
                _period = TimeInfo.ToMilliseconds(config.DamageInterval);
                _count = (int)MathF.Round(config.Lifetime / config.DamageInterval, MidpointRounding.AwayFromZero) - 1;
                _isPeriodPersonal = config.DamageOverTimePersonal;
                _firstDamageDelay = config.FirstDamageDelay;
                break;

            default:
                Log.Error("AmmoDamageOverTime does not support ammo config id: " + ammoControl.Ammo.AmmoConfig.ConfigId);
                break;
        }
    }

    /// <summary>Applies the damage that is due. The first call starts the timer, so call it only once the shot has exploded.</summary>
    public void Update()
    {
        if (!IsActive)
            return;

        if (_isFirstUpdate)
        {
            _isFirstUpdate = false;
            _nextDamageTimestamp = TimeInfo.GlobalTimestamp + TimeInfo.ToMilliseconds(_firstDamageDelay);
            _overtimeFinishedTimestamp = _nextDamageTimestamp + _count * _period + LastDamageDelay;
        }

        DoDamageFrame();
    }

    public void DoDamageFrame()
    {
        var now = TimeInfo.GlobalTimestamp;
        if (_isPeriodPersonal)
        {
            foreach (var victim in AmmoControl.ActionFilter!.Scan())
            {
                if (GetLastDamagedDeltaTimestamp(victim) >= _period)
                    ProcessDamageCharacter(victim, _damage);
            }
        }
        else if (now >= _nextDamageTimestamp)
        {
            foreach (var victim in AmmoControl.ActionFilter!.Scan())
                ProcessDamageCharacter(victim, _damage);

            _nextDamageTimestamp += _period;
        }

        if (now <= _overtimeFinishedTimestamp)
            return;

        AmmoControl.Ammo.IsAlive = false;
        IsActive = false;
    }

    /// <summary>Returns the milliseconds since this shot last damaged the character, or since the Unix epoch if it never has.</summary>
    public long GetLastDamagedDeltaTimestamp(Character victim) => TimeInfo.GlobalTimestamp - _lastDamages.GetValueOrDefault(victim);

    public void ProcessDamageCharacter(Character victim, int damage)
    {
        _lastDamages[victim] = TimeInfo.GlobalTimestamp;
        AmmoControl.World.DamageSystem.ProcessDamage(victim, AmmoControl.OwnerCharacter, damage, AmmoControl.Ammo);
    }
}
