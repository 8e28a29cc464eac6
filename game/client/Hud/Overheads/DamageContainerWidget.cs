/*
 * Listens for damage and health events while enabled, drops those that don't concern the hero, and
 * turns the rest into pooled number widgets. SpawnDamage starts a number's animation and records
 * it in the shown list; when the animation ends, the widget calls Release, which undoes both. The
 * pool is created in OnStarted, and until then SpawnDamage does nothing.
 */
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Platform.Vibration;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Model.Battle.Ammunition;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Client;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Hud.Overheads;

/// <summary>Shows a floating number for damage that the hero deals or takes, and for health that the hero regains.</summary>
public sealed class DamageContainerWidget : Component
{
    private const int PoolSize = 10;
    private const float NumberWidth = 60f;
    private const float NumberHeight = 36f;

    private readonly DamageWidgetPresetPosition _offsets = new();
    /// <summary>
    /// Ordered from oldest to newest, which RaiseOlderNumbers relies on.
    /// </summary>
    private readonly List<(SceneObject Victim, DamageWidget Number)> _shown = [];
    private readonly EventObserver<CharacterDamageEvent> _damageObserver = new();
    private readonly EventObserver<HealthChangedEvent> _healthObserver = new();
    private SceneObjectPool<DamageWidget>? _pool;

    public void SpawnDamage(StandardCharacterBehaviour victim, int damage, DamageWidget.VisualizationType type)
    {
        if (damage == 0 || _pool is not { } pool)
            return;

        var number = pool.Acquire();
        number.SetupTrack(victim.Transform);
        number.Animate(damage, victim.Battle.GameMode, type, _offsets.Get(victim.Object), Release);
        // The number must be in the list before the raise, which treats the last entry as the
        // newest.
        _shown.Add((victim.Object, number));
        RaiseOlderNumbers(victim.Object);
    }

    /// <summary>Adds the <see cref="DamageWidget.Row"/> of every number over the hero.</summary>
    public void CollectHeroRows(List<Rect> rows)
    {
        var hero = CharacterObjectManager.Instance.GetHeroCharacter()?.Object;
        foreach (var (victim, number) in _shown)
        {
            if (victim == hero)
                rows.Add(number.Row);
        }
    }

    protected override void OnStarted()
    {
        _pool = new SceneObjectPool<DamageWidget>(nameof(DamageWidget), Transform, PoolSize);
        _pool.Preload(PoolSize);
    }

    protected override void OnEnabled()
    {
        _damageObserver.Subscribe(OnDamage);
        _healthObserver.Subscribe(OnHealthChanged);
    }

    protected override void OnDisabled()
    {
        _damageObserver.Unsubscribe();
        _healthObserver.Unsubscribe();
    }

    /// <summary>Moves the victim's numbers above the newer ones that would cover them. Rapid fire makes a rising column.</summary>
    private void RaiseOlderNumbers(SceneObject victim)
    {
        // Runs from newer to older, so each number is measured against ones already in their final
        // place. Example: the first number at (-70, 145) and the second at (-35, 165) are 35
        // apart, less than 60, so the first rises to 165 + 36 = 201. A third at (35, 145) is 70 or
        // more from both and moves neither.
        for (var older = _shown.Count - 2; older >= 0; older--)
        {
            var number = _shown[older].Number;
            for (var newer = older + 1; newer < _shown.Count && _shown[older].Victim == victim; newer++)
            {
                var below = _shown[newer].Number.Offset;
                // The maximum means that a number is only ever raised, never lowered.
                if (_shown[newer].Victim == victim && Math.Abs(below.x - number.Offset.x) < NumberWidth)
                    number.Offset = new Vector2(number.Offset.x, Math.Max(number.Offset.y, below.y + NumberHeight));
            }
        }
    }

    private void Release(DamageWidget number)
    {
        // The entry goes before the widget returns to the pool, or a reused widget would be listed
        // twice.
        _shown.RemoveAll(entry => entry.Number == number);
        _pool!.Release(number);
    }

    private void OnDamage(CharacterDamageEvent damage)
    {
        // Both can be true when the hero damages itself. The number is then red, and the device
        // still vibrates.
        var (isHeroHit, isHeroHurt) = (damage.IsDealtByHero(), damage.VictimCharacter.IsHeroVehicle());
        if (!isHeroHit && !isHeroHurt)
            return;

        var view = CharacterManager.Instance.GetCharacterBehaviour(damage.VictimCharacter.CharacterId);
        // The type pattern also rejects a missing view. Turrets and mines get no number, hit sound
        // or vibration.
        if (view is not StandardCharacterBehaviour victim
            || victim.CharacterType is StandardCharacterBehaviour.Type.Turret or StandardCharacterBehaviour.Type.TrackedMine)
            return;

        // Without ammo the comparison with null is false, which gives white.
        var type = isHeroHurt ? DamageWidget.VisualizationType.Red
            : damage.Ammo?.GetStealthDamage() > 0 ? DamageWidget.VisualizationType.Orange
            : DamageWidget.VisualizationType.White;
        SpawnDamage(victim, damage.Damage, type);
        // Plays even for zero damage, for which SpawnDamage shows no number.
        victim.Battle.ObjectFactory.SpawnAmmoHitAudioEffect(victim.Transform.Position);
        if (isHeroHit)
            VibroSettings.Vibrate();
    }

    private void OnHealthChanged(HealthChangedEvent e)
    {
        // Losses are skipped here because OnDamage already shows them.
        if (e.Value > 0 && e.ObjectOwner.IsHeroOwner)
            SpawnDamage(e.ObjectOwner, e.Value, DamageWidget.VisualizationType.Green);
    }
}
