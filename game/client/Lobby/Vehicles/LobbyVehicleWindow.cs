/*
 * Shows one vehicle's texts, level, stats and skins, with either its controls or a hint on how to
 * unlock it. OnShow picks the vehicle, puts it in the hangar, starts the skin strip and calls
 * Setup, which fills in the rest. Setup also runs after inventory updates and upgrades, so it can
 * be repeated at will for the vehicle in _identifier. Looking at a vehicle does not select it:
 * that happens when the select button is clicked. The blocker and the skin strip together decide
 * what the back key may do.
 */
using Grimtread.Client.Lobby.Hangar;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Talents;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Grimtread.Client.UI.Widgets;
using Grimtread.Model.Vehicles;
using Vek.Cloud.Client.Inventory;
using Vek.Core.Configuration;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Layout;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Vehicles;

/// <summary>
/// Names the vehicle to show. A show without these args falls back to the selected vehicle.
/// </summary>
public sealed record LobbyVehicleWindowArgs(VehicleConfig.Identifier Identifier) : IWindowArgs;

/// <summary>Describes the vehicle that stands in the hangar, and offers its skins, its talents and its selection.</summary>
[Window(WindowItemType.Window)]
public sealed class LobbyVehicleWindow : Window
{
    private const float PanelWidth = 440f;

    /// <summary>
    /// Subscribed while the window is enabled, so a hidden window does no refresh work; OnShow
    /// brings it up to date instead.
    /// </summary>
    private readonly EventObserver<InventoryUpdatedEvent> _inventoryObserver = new();
    /// <summary>
    /// The vehicle on display, which can differ from LobbyData.User.SelectedVehicleId until the
    /// player selects it.
    /// </summary>
    private VehicleConfig.Identifier _identifier;

    public required Button ButtonBack { get; init; }

    /// <summary>The button that opens the talents.</summary>
    public required Button ButtonUpgrade { get; init; }

    public required Button ButtonSelect { get; init; }

    public required Text LabelTitle { get; init; }

    public required Text LabelType { get; init; }

    public required Text LabelVehicleInfo { get; init; }

    public required Text LabelAbilityInfo { get; init; }

    public required Text LabelUnlock { get; init; }

    public required VehicleLevelBar LevelBar { get; init; }

    public required NotificationWidget TalentsBadge { get; init; }

    public required LobbyVehicleWindowStat StatHealth { get; init; }

    public required LobbyVehicleWindowStat StatDamage { get; init; }

    public required LobbyVehicleWindowStat StatAbility { get; init; }

    /// <summary>The controls that are shown only for a vehicle that the player owns.</summary>
    public required SceneObject ContainerControls { get; init; }

    public required SceneObject ContainerLocked { get; init; }

    public required LobbyVehicleWindowSkins Skins { get; init; }

    /// <summary>
    /// Raised by ProcessConfirm while the upgrade effect plays and lowered by Setup.
    /// </summary>
    public required SceneObject Blocker { get; init; }

    /// <summary>Whether the lobby tutorial has led the player here. The next show clears it, and nothing depends on it.</summary>
    public bool IsFreeMode { get; private set; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Screen("vehicle", "");
        var root = frame.Root;
        UIKit.BottomFade(root, 320f);

        var about = UIFactory.Panel(root, "about").Rect;
        // The height of 0 is a starting value: the ContentFitter below grows the panel to fit its
        // texts.
        about.Place(Alignment.TopLeft, 40f, -150f, PanelWidth, 0f);
        about.Object.Add(new VerticalLayout
        {
            Padding = new Padding(28f, 28f, 24f, 28f), Spacing = 10f, ControlsChildWidth = true, ControlsChildHeight = true,
        });
        about.Object.Add(new ContentFitter { FitsHeight = true });
        var type = UIKit.Title(about, "", 28f).Tinted(Theme.Ally).Aligned(Alignment.Left);
        var vehicleInfo = Paragraph(about);
        // This heading has to be added before the ability paragraph, which is created in the
        // initialiser of LabelAbilityInfo, because the layout stacks children in that order.
        var ability = UIKit.Title(about, "[ui_stat_ability]", 28f).Tinted(Theme.OwnVehicle).Aligned(Alignment.BottomLeft);
        ability.Object.Add(new LayoutElement { PreferredHeight = 54f });
        var stats = UIFactory.Panel(root, "stats").At(Alignment.TopRight, -40f, -150f, PanelWidth, 388f).Rect;
        var locked = UIFactory.Panel(root, "locked").At(Alignment.BottomRight, -40f, 44f, 660f, 124f).Rect;
        UIKit.Icon(locked, "lock").Tinted(Theme.TextQuiet).At(Alignment.Left, 32f, 0f, 56f, 56f);

        // Both buttons sit in one group, so a single SetActive in Setup hides or shows them
        // together.
        var controls = UIKit.Group(root, "controls");
        var talents = UIKit.QuietButton<Button>(controls, "[ui_lobby_talents]", 40f).At(Alignment.BottomRight, -510f, 44f, 360f, 124f);
        talents.Object.Add(new ImageHighlightBehaviour { IsFirst = true });
        return frame.Attach(new LobbyVehicleWindow
        {
            ButtonBack = frame.Close,
            ButtonUpgrade = talents,
            ButtonSelect = UIKit.MainButton<Button>(controls, "[ui_select]", 52f).At(Alignment.BottomRight, -40f, 44f, PanelWidth, 124f),
            LabelTitle = frame.Title,
            LabelType = type,
            LabelVehicleInfo = vehicleInfo,
            LabelAbilityInfo = Paragraph(about),
            LabelUnlock = UIKit.Title(locked, "").Filling(108f, 16f, 28f, 16f),
            ContainerLocked = locked.Object,
            LevelBar = VehicleLevelBar.Create(stats).Across(Alignment.Top, -24f, 54f, 22f),
            TalentsBadge = NotificationWidget.CreateGreen(talents.Transform),
            StatHealth = VehicleStatRow.Create<LobbyVehicleWindowStat>(stats, "talent-health", "[ui_stat_health]", -100f),
            StatDamage = VehicleStatRow.Create<LobbyVehicleWindowStat>(stats, "talent-damage", "[ui_stat_damage]", -192f),
            StatAbility = VehicleStatRow.Create<LobbyVehicleWindowStat>(stats, "bolt", "[ui_stat_ability]", -284f),
            ContainerControls = controls.Object,
            Skins = LobbyVehicleWindowSkins.Create(root),
            Blocker = UIKit.Blocker(root).Hidden().Object,
        });
    }

    /// <summary>
    /// Prepares the window for one vehicle. The strip and the hangar are set before the texts, and
    /// IsFreeMode is cleared, so SetFreeMode has to be called after the show.
    /// </summary>
    public override void OnShow(IWindowArgs? args)
    {
        new LobbyEvent("lobby_upgrade_opened").Launch();
        IsFreeMode = false;
        _identifier = (args as LobbyVehicleWindowArgs)?.Identifier ?? LobbyData.User.SelectedVehicleId;
        // Comes before the skin index is read, here for the hangar and again in Skins.OnShow, so
        // that both work from the validated choice.
        LobbyData.User.ValidateSkin(_identifier);
        SelectedVehicleContainer.Instance?.SelectedVehicle.Show(_identifier, LobbyData.User.SelectedVehicleSkinIndex(_identifier));
        Skins.OnShow(_identifier);
        Setup(_identifier);
    }

    public void SetFreeMode() => IsFreeMode = true;

    /// <summary>
    /// Refreshes everything but the skin strip and the hangar model. It leaves _identifier alone,
    /// so a caller that passes another vehicle does not change what later refreshes show.
    /// </summary>
    public void Setup(VehicleConfig.Identifier identifier)
    {
        // A null slot stands for a vehicle that is not opened. The controls and the locked panel
        // depend on it in opposite ways, so exactly one of them is active.
        var slot = LobbyData.Slots.IsOpened(identifier) ? LobbyData.Slots.GetVehicleSlot(identifier) : null;
        ContainerControls.SetActive(slot != null);
        ContainerLocked.SetActive(slot == null);
        Blocker.SetActive(false);
        LabelUnlock.Value = slot == null ? LobbyData.UnlockHint(identifier) : "";
        LabelTitle.Value = Localization.OfVehicle(identifier, "title");
        LabelType.Value = Localization.OfVehicle(identifier, "type");
        LabelVehicleInfo.Value = Localization.OfVehicle(identifier, "description");
        LabelAbilityInfo.Value = Localization.OfVehicle(identifier, "ability");

        var level = VehicleLevelModule.ForHero(identifier, 0);
        LevelBar.Show(level);
        // At the maximum level the badge gets 0, even if TalentsLeft is higher.
        TalentsBadge.SetValue(level.IsMax ? 0 : level.TalentsLeft);

        // A vehicle that is not opened has no slot to ask, so its stats come from the static
        // lookups and can still be shown.
        var config = slot?.GetCurrentLevelConfig(UserCategory.A) ?? VehicleSlot.GetLevelConfig(identifier, 0, null);
        // A vehicle without an ability config shows 0.
        var abilityDamage = (slot?.GetAbilityConfig(-1) ?? VehicleSlot.GetAbilityConfig(identifier, -1))?.Damage ?? 0;
        // The same number goes in as the current and the next value, because this window has no
        // upgrade to compare. LobbyVehicleConfirmWindow passes two different configs to the same
        // kind of row.
        StatHealth.Setup(config.Health, config.Health);
        StatDamage.Setup(config.AmmoDamage, config.AmmoDamage);
        StatAbility.Setup(abilityDamage, abilityDamage);
    }

    /// <summary>Plays the effects of a confirmed upgrade.</summary>
    public async Task ProcessConfirm()
    {
        // Keeps clicks and the back key out until Setup lowers it after the wait.
        Blocker.SetActive(true);
        SelectedVehicleContainer.Instance?.PlayUpgrade();
        Sounds.Play(Sounds.Clips.UIUnlockSkin);
        await Step.Seconds(0.2f, ObjectLifetime.Of(this));
        // The new numbers are written before the punch, so the rows jump with the upgraded values
        // already in place.
        Setup(_identifier);
        foreach (var row in (LobbyVehicleWindowStat[])[StatAbility, StatDamage, StatHealth])
            row.Transform.TweenPunchScale(Vector3.One * 0.1f, 0.2f);
        LevelBar.Transform.TweenPunchScale(Vector3.One * 0.2f, 0.2f);
    }

    protected override void OnCreated()
    {
        ButtonBack.Clicked += () => LobbyNavigation.ReturnTo<LobbySelectVehicleWindow>();
        ButtonSelect.Clicked += OnButtonSelect;
        ButtonUpgrade.Clicked += OnButtonTalents;
        var backKey = Get<BackKeyHandler>()!;
        // Checked on demand. Leaving is held off during the upgrade effect, during a skin purchase
        // and while the tutorial is open.
        backKey.IsBlocked = () => Blocker.IsActive || Skins.IsBuying || LobbyNavigation.IsTutorialOpen;
        // An open skin offer takes the key first: one press cancels the offer, and the next goes
        // back to the vehicle selection.
        backKey.Pressed = () => (Skins.IsPopupOpened ? Skins.ButtonCancel : ButtonBack).Click();
    }

    /// <summary>
    /// Paired with OnDisabled, so that repeated shows do not add up subscriptions.
    /// </summary>
    protected override void OnEnabled() => _inventoryObserver.Subscribe(OnInventoryUpdated);

    protected override void OnDisabled() => _inventoryObserver.Unsubscribe();

    private static Text Paragraph(Transform panel) =>
        UIKit.Label(panel, "", 26f).Tinted(Theme.TextStrong).Wrapped().Aligned(Alignment.TopLeft);

    /// <summary>
    /// Refreshes the vehicle on display whatever the event reports, so ownership, level and stats
    /// follow the inventory while the window is open.
    /// </summary>
    private void OnInventoryUpdated(InventoryUpdatedEvent e) => Setup(_identifier);

    /// <summary>
    /// Stores the choice and validates the skin for it before returning, so that the main screen
    /// opens on the new vehicle.
    /// </summary>
    private void OnButtonSelect()
    {
        LobbyData.User.SelectedVehicleId = _identifier;
        LobbyData.User.ValidateSkin(_identifier);
        LobbyNavigation.ReturnTo<LobbyMainInterface>();
    }

    /// <summary>
    /// Passes the displayed vehicle, which need not be the selected one.
    /// </summary>
    private void OnButtonTalents()
    {
        Sounds.Click();
        UIManager.Instance.Show<VehicleTalentsWindow>(new VehicleTalentsWindowArgs(_identifier));
    }
}
