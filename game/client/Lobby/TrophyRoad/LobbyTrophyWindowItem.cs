/*
 * Shows one trophy-road reward and runs its claim from the click to the window that holds the
 * card. Build makes the controls, Setup binds a config, window and level, and ReDraw derives the
 * state from the profile and the player's current level. Setup must come first, because ReDraw and
 * the click handler read what it stores. A click marks the reward as claimed at once and then
 * hands it to the window; CancelClaim removes that mark. A card without a window ignores claim
 * clicks, and AnimateNewLevel turns on its frame directly.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Modes;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.UI.Effects;
using Grimtread.Model.Trophies;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;
using static Grimtread.Model.Trophies.TrophyRoadConfig;

namespace Grimtread.Client.Lobby.TrophyRoad;

/// <summary>The reward card of one trophy-road level: locked, ready to claim, or claimed.</summary>
public sealed class LobbyTrophyWindowItem : Component
{
    public static readonly Vector2 Size = new(320f, 420f);

    private const float ClaimedAlpha = 0.6f;

    private TrophyRoadConfig _config = null!;
    private LobbyTrophyWindow? _window;
    /// <summary>
    /// Doubles as the bounce state: non-null while the card bounces, null while it rests.
    /// </summary>
    private Tween? _bounce;

    /// <summary>The whole card, which claims the reward.</summary>
    public required Button Button { get; init; }

    public required Button ButtonGameModeInfo { get; init; }

    public required CanvasGroup Group { get; init; }

    public required Image ImageReward { get; init; }

    public required Image ImageHalo { get; init; }

    public required Text LabelReward { get; init; }

    public required Text LabelKind { get; init; }

    /// <summary>
    /// Setup leaves this, ContainerClaimed and ContainerClaimAvailable hidden; after a ReDraw,
    /// ShowState picks from them by the two claim flags.
    /// </summary>
    public required SceneObject ContainerLocked { get; init; }

    public required SceneObject ContainerClaimed { get; init; }

    public required SceneObject ContainerClaimAvailable { get; init; }

    /// <summary>The part of <see cref="ContainerClaimAvailable"/> that looks like a button.</summary>
    public required SceneObject ContainerClaim { get; init; }

    public required ImageHighlightBehaviour Highlight { get; init; }

    public required ParticleSystem EffectUnlock { get; init; }

    public int Level { get; private set; }

    /// <summary>
    /// Set by the click before the window handles the claim, so it can run ahead of the profile.
    /// </summary>
    public bool IsItemClaimed { get; private set; }

    /// <summary>
    /// Never true together with IsItemClaimed: ReDraw derives it from the negated flag, and a click
    /// swaps the two.
    /// </summary>
    public bool IsItemClaimAvailable { get; private set; }

    /// <summary>The start point of a gold reward's flying coins.</summary>
    public RectTransform Anchor => ImageReward.Rect;

    public static SceneObject Build()
    {
        var card = UIKit.Layer("trophy card").At(Alignment.Center, 0f, 0f, Size.x, Size.y);
        var button = UIKit.PanelButton<Button>(card, "panel").Filling();
        var body = button.Transform;
        var halo = UIKit.Decor(body, "halo").At(Alignment.Top, 0f, -24f, 310f, 260f);
        var available = UIKit.Group(body, "claim available");
        UIKit.Decor(available, "outline").Tinted(Theme.OwnVehicle).Filling(-2f);
        var claim = UIKit.Decor(available, "button-main").Across(Alignment.Bottom, 22f, 72f, 24f);
        UIKit.Title(claim.Transform, "[ui_daily_reward_claim]").Tinted(Theme.TextOnBright).Filling(16f, 8f, 16f, 4f);
        return card.Object.Add(new LobbyTrophyWindowItem
        {
            Button = button,
            Group = card.Object.Add(new CanvasGroup()),
            ImageHalo = halo,
            ImageReward = UIKit.Icon(body, "coins"),
            LabelKind = UIKit.Label(body, "").Across(Alignment.Top, -16f, 36f, 70f),
            LabelReward = UIKit.Title(body, "", 40f).Across(Alignment.Top, -252f, 54f, 20f),
            ContainerLocked = UIKit.Icon(body, "lock").Tinted(Theme.TextQuiet).At(Alignment.Bottom, 0f, 36f, 44f, 44f).Object,
            ContainerClaimed = UIKit.Icon(body, "check").Tinted(Theme.Gain).At(Alignment.Bottom, 0f, 28f, 60f, 60f).Object,
            ContainerClaimAvailable = available.Object,
            ContainerClaim = claim.Object,
            ButtonGameModeInfo = UIKit.IconButton<ButtonWidget>(body, "info", 26f).At(Alignment.TopRight, -12f, -12f, 54f, 54f),
            Highlight = button.Object.Add(new ImageHighlightBehaviour { IsFirst = true }),
            EffectUnlock = UIParticles.Burst(card, 260f),
        }).Object;
    }

    /// <summary>Whether the profile holds the reward of a level. A level that the road does not have counts as claimed.</summary>
    public static bool IsClaimed(int level) => LobbyData.Play.TrophyRoad.ElementAtOrDefault(level - 1) switch
    {
        null => true,
        { Type: RewardType.Gold } => LobbyData.User.IsTrophyClaimed(level),
        { Type: RewardType.Vehicle } reward => LobbyData.Slots.IsOpened(reward.VehicleId),
        { Type: RewardType.GameMode } reward => InternalLocalProfile.IsGameModePresented(reward.GameMode),
        var reward => throw Unsupported(reward, level),
    };

    /// <param name="window">Null for a card that is only shown, as after a battle.</param>
    public void Setup(TrophyRoadConfig config, LobbyTrophyWindow? window, int level)
    {
        (_config, _window, Level) = (config, window, level);
        (IsItemClaimed, IsItemClaimAvailable) = (false, false);
        // With both flags just reset, this clears the lock, check mark and claim frame and
        // restores full opacity, so nothing of an earlier setup remains until ReDraw decides the
        // state.
        ShowState(isLocked: false);
        // Without a window the card keeps the outline of ContainerClaimAvailable but loses the
        // part that invites a click.
        ContainerClaim.SetActive(window != null);
        ButtonGameModeInfo.Object.SetActive(config.Type == RewardType.GameMode && window != null);
        switch (config.Type)
        {
            case RewardType.Gold:
                ShowReward(Sprite.Load("coins"), 200f, Theme.Legendary, "[ui_lobby_box_item_widget_label_title_gold]", $"{config.Gold}");
                break;
            case RewardType.Vehicle:
                var vehicle = config.VehicleId;
                var (type, title) = (Localization.OfVehicle(vehicle, "type"), Localization.OfVehicle(vehicle, "title"));
                ShowReward(VehiclesRegistry.Instance!.GetVehicleTrophySprite(vehicle), 296f, Theme.Rare, type, title);
                break;
            case RewardType.GameMode:
                var icon = GlobalRegistry.Instance!.GetGameModeIcon(config.GameMode);
                ShowReward(icon, 140f, Theme.Epic, "[ui_game_mode]", GameModeTexts.Title(config.GameMode));
                break;
            default:
                throw Unsupported(config, level);
        }
    }

    /// <summary>
    /// Needs the level reached, counted as in Setup. With currentLevel 5, an unclaimed level 5
    /// becomes available and level 6 stays locked.
    /// </summary>
    public void ReDraw(int currentLevel)
    {
        // The flag is combined with the profile, not replaced by it: a claim made by click would
        // otherwise fall back to available on a redraw that comes before the profile holds the
        // reward. Only CancelClaim or a new Setup clears it.
        IsItemClaimed |= IsClaimed(Level);
        IsItemClaimAvailable = !IsItemClaimed && currentLevel >= Level;
        ShowState(isLocked: !IsItemClaimed && !IsItemClaimAvailable);
    }

    /// <summary>Takes back a claim that the server did not grant. The next redraw shows it.</summary>
    public void CancelClaim() => IsItemClaimed = false;

    /// <summary>
    /// Calls that ask for the present state do nothing, so callers may repeat them on every redraw
    /// without restarting the pulse.
    /// </summary>
    public void HandleBounceAnimation(bool isBounce)
    {
        if (isBounce == (_bounce != null))
            return;

        // A killed tween can stop in mid-pulse, so the scale is put back to one before a new pulse
        // starts or the card rests.
        _bounce?.Kill();
        Button.Transform.LocalScale = Vector3.One;
        _bounce = isBounce ? Pulses.Bounce(Button.Transform, 0.05f) : null;
        if (isBounce)
            Highlight.Play();
        else
            Highlight.Reset();
    }

    /// <summary>
    /// Plays the unlock in about 1.1 seconds: a punch of 0.3 and a pause of 0.8. It leaves both
    /// claim flags alone, so a ReDraw has to follow before a click can claim the reward.
    /// </summary>
    public async Task AnimateNewLevel()
    {
        var cancellation = ObjectLifetime.Of(this);
        // ShowState keeps the claim frame off when there is no window, so such a card must turn it
        // on here. With a window, the frame waits for the next ReDraw.
        ContainerLocked.SetActive(false);
        if (_window == null)
            ContainerClaimAvailable.SetActive(!IsClaimed(Level));

        EffectUnlock.Play();
        // The punch scales the card itself while the bounce scales the button inside it, so the
        // two do not overwrite each other. Starting from one keeps an interrupted punch from
        // leaving its mark.
        Transform.LocalScale = Vector3.One;
        await Step.Until(Transform.TweenPunchScale(Vector3.One * 0.2f, 0.3f), cancellation);
        await Step.Seconds(0.8f, cancellation);
    }

    public void OnButtonClaim()
    {
        // The profile is asked again because it may have gained the reward since the last ReDraw.
        if (_window == null || IsItemClaimed || IsClaimed(Level))
            return;

        if (!IsItemClaimAvailable)
        {
            Sounds.Click();
            LobbyInfoWindow.Show("[info_trophy_road_item_not_unlocked]");
            return;
        }

        // From here the claim counts as made. The flags change before the window is told, so a
        // second click during the request stops at the first check.
        Sounds.Play(Sounds.Clips.UITrophyRoadClick);
        (IsItemClaimed, IsItemClaimAvailable) = (true, false);
        ShowState(isLocked: false);
        HandleBounceAnimation(false);
        // The start point is set before the window handles the claim, so that coins paid out by it
        // can fly from this card. If the resources widget is not there, this step is skipped.
        UIManager.Instance.GetWindow<ResourcesGroupWidget>()?.SetGoldOutputAnchor(Anchor, Vector3.Zero, force: 2f, max: 12);
        _window.OnButtonClaim(this, _config);
    }

    protected override void OnCreated()
    {
        Button.Clicked += OnButtonClaim;
        // The handler reads _config at the moment of the click, so a later Setup needs no new
        // subscription.
        ButtonGameModeInfo.Clicked += () => UIManager.Instance.Show<GameModeInfoWindow>(new GameModeInfoWindowArgs(_config.GameMode));
    }

    /// <summary>
    /// Clears _bounce as well as the scale; a card that is enabled again can therefore start
    /// bouncing, instead of being taken for one that already does.
    /// </summary>
    protected override void OnDisabled() => HandleBounceAnimation(false);

    /// <summary>
    /// Ends both switches over the reward type, so a new type needs a branch in IsClaimed as well
    /// as in Setup.
    /// </summary>
    private static NotSupportedException Unsupported(TrophyRoadConfig config, int level) =>
        new($"Trophy road level {level} gives a {config.Type}; use gold, vehicle or game_mode.");

    /// <summary>
    /// The kind goes through Localization.Get here, while the name is written as given, which lets
    /// gold pass its bare amount. The width varies by reward, but the height stays 176, so the
    /// labels below need not move.
    /// </summary>
    private void ShowReward(Sprite? sprite, float width, Color glow, string kind, string name)
    {
        ImageReward.Sprite = sprite;
        ImageReward.At(Alignment.Top, 0f, -64f, width, 176f);
        ImageHalo.Color = glow.WithAlpha(0.4f);
        LabelKind.Value = Localization.Get(kind);
        LabelReward.Value = name;
    }

    private void ShowState(bool isLocked)
    {
        ContainerLocked.SetActive(isLocked);
        ContainerClaimed.SetActive(IsItemClaimed);

        // The road catches no click while it replays the progress, so a card must not offer to claim yet.
        ContainerClaimAvailable.SetActive(IsItemClaimAvailable && _window?.Blocker.IsActive == false);
        // The fade covers the whole card, because the group sits on its root object.
        Group.Alpha = IsItemClaimed ? ClaimedAlpha : 1f;
    }
}
