using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Simulation.Characters;

namespace Vek.Simulation.Ammunition;

/// <summary>
/// Goes on hurting whoever is in the area of the shot, either everybody at once or each in a rhythm that begins with coming in. The shot
/// ends with it.
/// </summary>
public sealed class AmmoDamageOverTime : IAmmoComponent
{
    // The last damage falls due together with the end; one more tick lets it happen.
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

    /// <summary>The first call starts the clock: the owner makes it once the shot has exploded.</summary>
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

    /// <summary>Milliseconds since this shot last hurt the character; since the beginning of time when it never did.</summary>
    public long GetLastDamagedDeltaTimestamp(Character victim) => TimeInfo.GlobalTimestamp - _lastDamages.GetValueOrDefault(victim);

    public void ProcessDamageCharacter(Character victim, int damage)
    {
        _lastDamages[victim] = TimeInfo.GlobalTimestamp;
        AmmoControl.World.DamageSystem.ProcessDamage(victim, AmmoControl.OwnerCharacter, damage, AmmoControl.Ammo);
    }
}
