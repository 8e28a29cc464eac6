/*
 * Keeps one overhead display per character in a dictionary keyed by the character's behaviour.
 * Character events add and remove entries, while weakness and damage events look an entry up
 * through GetHud and change what it shows; an event for a character without a display is ignored.
 * The character and weakness subscriptions last from creation to destruction, but damage is heard
 * only while the component is enabled. Displays are taken from the battle's HudFactory and given
 * back through their own Release.
 */
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.UI;
using Grimtread.Client.Vehicles;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Simulation.Client;

namespace Grimtread.Client.Hud.Overheads;

/// <summary>Gives every character a HUD and forwards weakness and damage events to it.</summary>
public sealed class HudContainerWidget : Component
{
    private const float FadeSeconds = 0.5f;

    public required CanvasGroup Group;

    private readonly Dictionary<ICharacterBehaviour, PlayerHudWidget> _items = [];
    private readonly EventObserver<CharacterBehaviourEvent> _characterObserver = new();
    private readonly EventObserver<VehicleWeaknessEvent> _weaknessObserver = new();
    private readonly EventObserver<CharacterDamageEvent> _damageObserver = new();

    public Dictionary<ICharacterBehaviour, PlayerHudWidget>.ValueCollection Huds => _items.Values;

    /// <summary>
    /// Fades the whole group by its alpha only; the displays stay registered and keep receiving
    /// events.
    /// </summary>
    public void Hide() => Group.TweenAlpha(0f, FadeSeconds);

    /// <summary>Returns the character's HUD, or null.</summary>
    public PlayerHudWidget? GetHud(ICharacterBehaviour? behaviour) => behaviour == null ? null : _items.GetValueOrDefault(behaviour);

    protected override void OnCreated()
    {
        _characterObserver.Subscribe(OnCharacter);
        _weaknessObserver.Subscribe(OnWeakness);
    }

    protected override void OnEnabled() => _damageObserver.Subscribe(OnDamage);

    protected override void OnDisabled() => _damageObserver.Unsubscribe();

    protected override void OnDestroyed()
    {
        _characterObserver.Unsubscribe();
        _weaknessObserver.Unsubscribe();
    }

    private void OnCharacter(CharacterBehaviourEvent e)
    {
        // The ContainsKey check lets the event repeat for a character, as a second Add with the
        // same key would throw. On Disabled the entry is removed first, so a display whose object
        // is already gone still leaves the dictionary and is just not released.
        if (e.Status == CharacterBehaviourEvent.ObjectStatus.Setted && !_items.ContainsKey(e.Character))
            AddHud(e.Character);
        else if (e.Status == CharacterBehaviourEvent.ObjectStatus.Disabled && _items.Remove(e.Character, out var hud) && hud.Exists())
            hud.Release();
    }

    private void AddHud(StandardCharacterBehaviour behaviour)
    {
        var hud = behaviour.Battle.HudFactory.CreateHud(behaviour);
        hud.Transform.SetParent(Transform, keepsWorldPose: false);
        hud.Transform.LocalScale = Vector3.One;
        if (hud is not HeroHudWidget)
            hud.Transform.SetAsFirstSibling(); // the hero's bar stays on top in a crowd

        hud.Setup(behaviour);
        _items.Add(behaviour, hud);
    }

    private void OnWeakness(VehicleWeaknessEvent e)
    {
        if (GetHud(e.HeroCharacterBehaviour)?.EffectHudWidget is not { } labels)
            return;

        // The localized text is what identifies an effect, so both causes of a pair must use the
        // same key: StunEnabled adds the stun text with priority 9, StunDisabled removes that
        // text. The 0 of the disabled causes is not read, since RemoveEffect takes no priority. A
        // new cause needs its own arm here, or it throws as soon as it hits a character with a
        // display.
        var (key, priority, isActive) = e.Cause switch
        {
            VehicleWeaknessEvent.CauseType.StunEnabled => (StatusKeys.Stun, 9, true),
            VehicleWeaknessEvent.CauseType.StunDisabled => (StatusKeys.Stun, 0, false),
            VehicleWeaknessEvent.CauseType.BlindEnabled => (StatusKeys.Blind, 8, true),
            VehicleWeaknessEvent.CauseType.BlindDisabled => (StatusKeys.Blind, 0, false),
            VehicleWeaknessEvent.CauseType.KnockedOutEnabled => (StatusKeys.KnockOut, 10, true),
            VehicleWeaknessEvent.CauseType.KnockedOutDisabled => (StatusKeys.KnockOut, 0, false),
            _ => throw new ArgumentOutOfRangeException(nameof(e), e.Cause, "Unknown weakness cause"),
        };
        if (isActive)
            labels.AddEffect(Localization.Get(key), priority);
        else
            labels.RemoveEffect(Localization.Get(key));
    }

    private void OnDamage(CharacterDamageEvent damage)
    {
        var victim = damage.VictimCharacter;
        if (GetHud(CharacterManager.Instance.GetCharacterBehaviour(victim.CharacterId)) is not { } hud)
            return;

        // The label appears only when the hero dealt the damage or was hit. The time left is
        // divided by 1000 and capped at 1, so 3000 left gives 3 and the label is asked to stay for
        // 1 second.
        if (victim.IsImmortal && (damage.IsDealtByHero() || victim.IsHeroVehicle()))
            hud.ShowImmune(Math.Min((victim.ImmortalTillTimestamp - TimeInfo.GlobalTimestamp) / 1000, 1));

        (hud as HeroHudWidget)?.OnDamage();
    }

    private static class StatusKeys
    {
        public const string Stun = "[game_battle_tank_damage_event_stun]";
        public const string Blind = "[game_battle_tank_damage_event_blind]";
        public const string KnockOut = "[game_battle_tank_damage_event_knock_out]";
    }
}
