using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Platform.Vibration;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Model.Battle.Ammunition;
using Vek.Core.Events;
using Vek.Engine.Objects;
using Vek.Simulation.Client;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Hud.Overheads;

/// <summary>Shows a floating number for damage that the hero deals or takes, and for health that the hero regains.</summary>
public sealed class DamageContainerWidget : Component
{
    private const int PoolSize = 10;

    private readonly DamageWidgetPresetPosition _offsets = new();
    private readonly EventObserver<CharacterDamageEvent> _damageObserver = new();
    private readonly EventObserver<HealthChangedEvent> _healthObserver = new();
    private SceneObjectPool<DamageWidget>? _pool;

    public void SpawnDamage(SceneObject victim, int damage, DamageWidget.VisualizationType type)
    {
        if (damage == 0 || _pool is not { } pool)
            return;

        var number = pool.Acquire();
        number.SetupTrack(victim.Transform);
        number.Animate(damage, type, _offsets.Get(victim), finished => pool.Release(finished));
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

    private void OnDamage(CharacterDamageEvent damage)
    {
        var (isHeroHit, isHeroHurt) = (damage.IsDealtByHero(), damage.VictimCharacter.IsHeroVehicle());
        if (!isHeroHit && !isHeroHurt)
            return;

        var view = CharacterManager.Instance.GetCharacterBehaviour(damage.VictimCharacter.CharacterId);
        if (view is not StandardCharacterBehaviour victim
            || victim.CharacterType is StandardCharacterBehaviour.Type.Turret or StandardCharacterBehaviour.Type.TrackedMine)
            return;

        var type = isHeroHurt ? DamageWidget.VisualizationType.Red
            : damage.Ammo?.GetStealthDamage() > 0 ? DamageWidget.VisualizationType.Orange
            : DamageWidget.VisualizationType.White;
        SpawnDamage(victim.Object, damage.Damage, type);
        BattleLifecycle.Instance.ObjectFactory.SpawnAmmoHitAudioEffect(victim.Transform.Position);
        if (isHeroHit)
            VibroSettings.Vibrate();
    }

    private void OnHealthChanged(HealthChangedEvent e)
    {
        if (e.Value > 0 && e.ObjectOwner.IsHeroOwner)
            SpawnDamage(e.ObjectOwner.Object, e.Value, DamageWidget.VisualizationType.Green);
    }
}
