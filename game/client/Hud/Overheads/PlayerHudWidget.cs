/*
 * Drives the display over one character. Setup binds it to the character and clears what an
 * earlier use left behind, and disabling it unbinds it again, so one instance can serve many
 * characters through a pool. In between, each late update first follows the target, then decides
 * whether the content shows, and last copies changed health, score and level into bars and labels.
 * Timed effects, such as the draining trail, the immortal glow and the immune label, run as
 * routines beside that. HudStacker reads Footprint and writes Lift to keep displays apart.
 */
using System.Collections;
using Grimtread.Client.Battle.Cameras;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Hud.Effects;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Grimtread.Client.Vehicles;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Pools;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Hud.Overheads;

/// <summary>The display over a character: health, name, level, score badge and status label.</summary>
[CallbackOrder(HudOrder.AfterCamera)]
public class PlayerHudWidget : HudTracker, IPoolable
{
    private const string ImmuneKey = "[game_battle_tank_damage_event_immune]";
    /// <summary>
    /// Equal to the priority HudContainerWidget gives a knock-out, and above stun (9) and blind
    /// (8).
    /// </summary>
    private const int ImmunePriority = 10;
    private const float TrailSeconds = 1f;
    private const float NameHeight = 28f;
    /// <summary>
    /// The badge's centre is 37 units beyond the bar and half its width is 33, so it ends 70 units
    /// out; this covers it in Footprint.
    /// </summary>
    private const float PowerBadgeWidth = 70f;

    /// <summary>The HUD's visible content; inactive while the character is off the screen or hidden.</summary>
    public SceneObject Content = null!;

    public EffectHudWidget EffectHudWidget = null!;
    public HealthGlowWidget ImmortalGlow = null!;
    public Slider HealthSlider = null!;

    /// <summary>The bar behind the health that shows what was just lost.</summary>
    public Slider TrailSlider = null!;

    public Text LabelHealth = null!;
    public Text LabelName = null!;
    public Text LabelLevel = null!;
    public SceneObject LevelBadge = null!;
    public SceneObject WaveLevelBadge = null!;
    public SceneObject ResourceBadge = null!;
    public SceneObject PowerBadge = null!;
    public Text LabelPower = null!;
    public Text LabelDebug = null!;

    /// <summary>The area of the bars and the level badge, in canvas units from the tracked point.</summary>
    public Rect BarArea;

    private readonly EventObserver<BotVisibleDebugEvent> _botDebugObserver = new();
    private StandardCharacterBehaviour? _behaviour;
    private Routine? _trail;
    private Routine? _immuneLabel;
    private GameMode _gameMode;
    private bool _isWaveBot;
    /// <summary>
    /// The values last written to the display. Updates are skipped while they match, so texts are
    /// not rebuilt every frame.
    /// </summary>
    private int _lastHealth;
    private int _lastMaxHealth;
    private int _lastLevel;
    private int _lastScore;

    /// <summary>The pool that <see cref="Release"/> returns the HUD to, or null.</summary>
    public SceneObjectPool<PlayerHudWidget>? Origin { get; set; }

    /// <summary>The area that the HUD covers now, in canvas units from the tracked point.</summary>
    public Rect Footprint => BarArea with
    {
        width = BarArea.width + (PowerBadge.IsActive ? PowerBadgeWidth : 0f),
        height = BarArea.height + (LabelName.Value.Length > 0 ? NameHeight : 0f),
    };

    /// <summary>Canvas units by which <see cref="HudStacker"/> has raised the HUD.</summary>
    public float Lift { get; set; }

    public virtual void Setup(StandardCharacterBehaviour behaviour)
    {
        SetupTrack(behaviour.Transform);
        _behaviour = behaviour;
        // ShowOwner reads the mode, so it is set before that call. The -1 matches no real health
        // or level and forces the first update, while the score can start at 0 because both score
        // badges are hidden below.
        _gameMode = behaviour.Battle.GameMode;
        (_lastHealth, _lastLevel, _lastScore) = (-1, -1, 0);
        // With the trail at 0, the first health update only raises it and no drain is played for a
        // fresh character.
        HealthSlider.Value = TrailSlider.Value = Lift = 0f;
        LabelDebug.Value = "";
        ResourceBadge.SetActive(false);
        PowerBadge.SetActive(false);
        ImmortalGlow.Object.SetActive(false);

        var isVehicle = behaviour is VehicleBehaviour;
        // Anything but a vehicle has no opponent here, and so gets neither name nor level badge.
        ShowOwner(isVehicle ? behaviour.Owner?.GetOpponent() : null);
        if (isVehicle && behaviour.Character.IsImmortal)
            ShowImmortalGlow();
    }

    /// <summary>Returns the HUD to its pool, or destroys it when it has no pool.</summary>
    public void Release()
    {
        if (Origin != null)
            Origin.Release(this);
        else
            Object.Destroy();
    }

    public void ShowImmortalGlow() => StartRoutine(GlowWhileImmortal());

    /// <summary>Shows the "immune" label; another hit restarts its time.</summary>
    public void ShowImmune(float seconds)
    {
        // The old routine would otherwise remove the label when its own time ran out, cutting the
        // new one short.
        _immuneLabel?.Stop();
        _immuneLabel = StartRoutine(ShowImmuneLabel(seconds));
    }

    void IPoolable.Enable()
    {
    }

    void IPoolable.Disable()
    {
    }

    void IPoolable.Destroy()
    {
    }

    protected override void OnEnabled()
    {
        if (Application.Environment == Model.Environment.Development)
            _botDebugObserver.Subscribe(OnBotDebug);
    }

    protected override void OnDisabled()
    {
        _botDebugObserver.Unsubscribe();
        // Without a behaviour the late update stops right after tracking, until the next Setup.
        _behaviour = null;
        RemoveTrack();
        EffectHudWidget.OnDie();
    }

    protected override void OnLateUpdate()
    {
        // Must come first, because it refreshes the IsOnScreen that the lines below rely on.
        base.OnLateUpdate();
        if (_behaviour is not { } behaviour)
            return;

        // A character that is not visible still shows its display if it is an ally or the one the
        // camera follows.
        Content.SetActive(IsOnScreen && (behaviour.IsVisible || behaviour.IsAlly || IsFollowedByCamera(behaviour)));
        // Nothing is copied while off the screen. The last values stay as they were, so the first
        // update after the return catches up, and health lost meanwhile drains then.
        if (!IsOnScreen)
            return;

        var character = behaviour.Character;
        UpdateHealth(character.Health, character.MaxHealth);
        UpdateScore(behaviour.Battle.RoundScoreController.GetCharacterScore(character.CharacterId));
        // Only wave bots have their level refreshed while they live; others keep the one that
        // ShowOwner worked out from experience.
        if (_isWaveBot && character.Level != _lastLevel)
            LabelLevel.Value = HudText.Number(_lastLevel = character.Level);
    }

    private static bool IsFollowedByCamera(StandardCharacterBehaviour behaviour) => CameraBehaviour.Instance?.TrackingVehicle == behaviour;

    private void ShowOwner(BattleOpponent? opponent)
    {
        _isWaveBot = opponent is { IsBot: true } && _gameMode.IsWaveMode();
        LevelBadge.SetActive(opponent != null && !_isWaveBot);
        WaveLevelBadge.SetActive(_isWaveBot);
        LabelName.Value = opponent == null || _isWaveBot ? "" : opponent.PlayerName;
        LabelLevel.Value = opponent == null
            ? ""
            : HudText.Number(new VehicleLevelModule(opponent.VehicleIdentifier, opponent.VehicleExp, null).Level);
    }

    private void UpdateHealth(int health, int maxHealth)
    {
        if (health == _lastHealth && maxHealth == _lastMaxHealth)
            return;

        (_lastHealth, _lastMaxHealth) = (health, maxHealth);
        LabelHealth.Value = HudText.Amount(health, _gameMode);
        HealthSlider.Value = (float)health / maxHealth;

        var (from, to) = (TrailSlider.Value, HealthSlider.Value);
        // A new drain starts from where the trail stands, so quick hits run together. If the trail
        // has sunk from 1 to 0.85 on its way to 0.7 and health falls to 0.5, it goes on from 0.85
        // to 0.5.
        _trail?.Stop();
        if (from <= to)
            TrailSlider.Value = to;
        else
            DrainTrail(from, to);
    }

    /// <summary>
    /// This easing swings past both ends, and the clamp keeps the trail between the old and the new
    /// health.
    /// </summary>
    private void DrainTrail(float from, float to) => _trail = StartRoutine(
        Motion.Over(TrailSeconds, Ease.InOutBack, t => TrailSlider.Value = float.Lerp(from, to, Math.Clamp(t, 0f, 1f))));

    private void UpdateScore(int score)
    {
        if (score == _lastScore)
            return;

        _lastScore = score;
        if (_gameMode == GameMode.ResourceHunting)
            ResourceBadge.SetActive(score > 0);

        // Only the tutorial, royal and wave modes show the score as power.
        if (_gameMode != GameMode.Tutorial && !_gameMode.IsRoyalMode() && !_gameMode.IsWaveMode())
            return;

        // Has to be read before the badge is activated. The bounce plays only when the badge
        // appears, so going from 0 to 1 bounces and from 1 to 2 just changes the number.
        var appears = score > 0 && !PowerBadge.IsActive;
        PowerBadge.SetActive(score > 0);
        LabelPower.Value = HudText.Number(score);
        if (appears)
            PowerBadge.Get<BounceScaleAnimation>()?.Show(PowerBadge.Transform);
    }

    private IEnumerator GlowWhileImmortal()
    {
        ImmortalGlow.Object.SetActive(true);
        yield return Wait.Seconds(GameConfigStorage.ConfigModel.Gameplay.ImmortalTime);
        ImmortalGlow.Object.SetActive(false);
        // Takes down an immune label that is still showing when the glow ends.
        EffectHudWidget.RemoveEffect(Localization.Get(ImmuneKey));
    }

    private IEnumerator ShowImmuneLabel(float seconds)
    {
        EffectHudWidget.AddEffect(Localization.Get(ImmuneKey), ImmunePriority);
        yield return Wait.RealSeconds(seconds);
        EffectHudWidget.RemoveEffect(Localization.Get(ImmuneKey));
    }

    private void OnBotDebug(BotVisibleDebugEvent e)
    {
        if (e.CharacterId == _behaviour?.Character.CharacterId)
            LabelDebug.Value = e.DebugInfo;
    }
}
