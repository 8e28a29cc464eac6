/*
 * Presents one vehicle and drives its upgrade in two steps. Show picks the vehicle and clears the
 * confirm state, and ReDraw derives the stats, cost and panel state from the vehicle's slot. The
 * first accepted press on the upgrade panel sets the confirm state and redraws with the increments
 * to the next level; the second plays the row animations and LevelUp. Any slot change while the
 * window is enabled goes back through Show and so cancels a pending confirmation.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Hud;
using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Social.Parties;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Effects;
using Grimtread.Model.Vehicles;
using System.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Upgrades;

/// <summary>
/// OnShow casts its arguments to this record, so the window can't be opened without it.
/// </summary>
public sealed record UpgradeTankWindowArgs(VehicleConfig.Identifier VehicleIdentifier) : IWindowArgs;

/// <summary>One vehicle with its stats and a two-press upgrade that plays the presentation. It sends no upgrade request.</summary>
[Window(WindowItemType.Window)]
public sealed class UpgradeTankWindow : Window
{
    /// <summary>
    /// Runs independently of the rows: the row with index 1 alone takes 0.65 + 0.75 + 1 = 2.4 s, so
    /// OnLevelUpComplete can fire while rows are still animating.
    /// </summary>
    private const float LevelUpSeconds = 1.75f;

    /// <summary>
    /// Set by the first press and not cleared by the second; only Show resets it.
    /// </summary>
    private bool _isUpgradeState;

    public required Text LabelName { get; init; }

    public required Text LabelDescription { get; init; }

    public required Image ImageVehicle { get; init; }

    /// <summary>The stat rows: health, damage, range, speed and ability.</summary>
    public required IReadOnlyList<UpgradeTankStat> Stats { get; init; }

    public required UpgradeConfirmWidget UpgradePanel { get; init; }

    public required Button ButtonSelect { get; init; }

    public required Button ButtonNext { get; init; }

    public required Button ButtonPrevious { get; init; }

    public required SceneObject LevelUpEffect { get; init; }

    public VehicleConfig.Identifier VehicleIdentifier { get; private set; }

    /// <summary>Runs once, at the end of the next level-up presentation.</summary>
    public Action? OnLevelUpComplete { get; set; }

    public Button ButtonUpgrade => UpgradePanel.ButtonUpgrade;

    public static SceneObject Build()
    {
        var frame = WindowFrame.Screen("tank upgrade", "").GoingBackOnClose();
        UIKit.Solid(frame.Root, Theme.PanelDeep).AsFirstSibling();
        var stage = UIFactory.Box(frame.Root, "vehicle").At(Alignment.Center, -340f, -50f, 1100f, 860f);
        UIKit.Decor(stage, "halo").Tinted(Theme.Ally.WithAlpha(0.3f)).At(Alignment.Center, 0f, 130f, 1000f, 640f);
        var rays = UIParticles.Rays(stage, Theme.OwnVehicle.WithAlpha(0.6f), 900f).At(Alignment.Center, 0f, 130f, 900f, 900f).Hidden();
        var next = UIKit.IconButton<ButtonWidget>(stage, "back").At(Alignment.Right, 0f, 130f, 96f, 120f);
        // The next button reuses the "back" icon, turned by half a circle.
        next.Transform.Children[0].LocalEulerAngles = new Vector3(0f, 0f, 180f);
        var panel = UIFactory.Panel(frame.Root).At(Alignment.Center, 590f, -50f, 620f, 860f).Rect;
        // The rows are created in enum order, 104 apart: range, with number 2, lies at -28 - 208 =
        // -236.
        return frame.Attach(new UpgradeTankWindow
        {
            LabelName = frame.Title,
            LabelDescription = UIKit.Label(stage, "", Theme.Medium).Tinted(Theme.TextStrong).Wrapped()
                .Across(Alignment.Bottom, 150f, 130f, 80f),
            ImageVehicle = UIKit.Icon(stage, "vehicle").At(Alignment.Center, 0f, 130f, 680f, 442f),
            LevelUpEffect = rays.Object,
            ButtonPrevious = UIKit.IconButton<ButtonWidget>(stage, "back").At(Alignment.Left, 0f, 130f, 96f, 120f),
            ButtonNext = next,
            ButtonSelect = UIKit.QuietButton<ButtonWidget>(stage, "[ui_select]", 40f).At(Alignment.Bottom, 0f, 10f, 420f, 108f),
            Stats =
            [
                .. Enum.GetValues<UpgradeTankStat.Stat>()
                    .Select(stat => UpgradeTankStat.Create(panel, stat).Across(Alignment.Top, -28f - (int)stat * 104f, 92f, 28f)),
            ],
            UpgradePanel = UpgradeConfirmWidget.Create(panel).Across(Alignment.Bottom, 28f, 270f, 28f),
        });
    }

    public override void OnShow(IWindowArgs? args) => Show(((UpgradeTankWindowArgs)args!).VehicleIdentifier);

    public void Show(VehicleConfig.Identifier vehicle)
    {
        (VehicleIdentifier, _isUpgradeState) = (vehicle, false);
        LabelName.Value = Localization.OfVehicle(vehicle, "title");
        LabelDescription.Value = Localization.OfVehicle(vehicle, "description");
        ImageVehicle.Sprite = VehiclesRegistry.Instance!.GetVehicleSprite(vehicle);
        ReDraw();
    }

    public void ReDraw()
    {
        var category = ABTestConfiguration.UserCategory;
        // A vehicle without a slot gets a temporary one, so the code below needs no null checks;
        // it is not stored in the lobby data.
        var slot = LobbyData.Slots.GetVehicleSlot(VehicleIdentifier) ?? new VehicleSlot { VehicleConfigId = VehicleIdentifier };
        var config = VehicleSlot.GetLevelConfig(VehicleIdentifier, slot.Level, null);
        // Until the first press the vehicle is compared with itself, which makes each increment 0
        // and leaves the rows without a preview.
        var stats = UpgradeTankStatConfiguration.Between(
            config, _isUpgradeState ? slot.GetNextLevelConfig(category) : config, slot.GetAbilityConfig(slot.Level)?.Damage ?? 0);
        foreach (var row in Stats)
        {
            // The rows share one configuration, whose DeltaIndex is overwritten for each of them,
            // so it must be set right before that row is drawn. If only health and range grow,
            // they get 0 and 1 and animate back to back.
            stats.ValidateVehicleDeltaIndex(row.StatType);
            row.ReDraw(showUpgrade: _isUpgradeState, stats);
        }

        // Closed is tested first, so a vehicle at level 0 never counts as normal or fully
        // improved.
        var state = slot.Level <= 0 ? UpgradeConfirmWidget.State.Closed
            : slot.IsMaxLevel(category) ? UpgradeConfirmWidget.State.Max
            : UpgradeConfirmWidget.State.Normal;
        // Without upgrade requirements the cost is 0.
        var cost = slot.GetUpgradeRequirements(category)?.Cost ?? 0;
        UpgradePanel.ReDraw(state, _isUpgradeState, slot.PartsCount, config.MinPartAmount, slot.Level, cost);
        ButtonSelect.Object.SetActive(slot.Level > 0);
    }

    protected override void OnCreated()
    {
        ButtonSelect.Clicked += OnButtonSelect;
        ButtonNext.Clicked += () => Scroll(1);
        ButtonPrevious.Clicked += () => Scroll(-1);
        // The panel calls this only when its own check finds enough blueprints and coins, so
        // OnUpgrade doesn't check again.
        UpgradePanel.SetCallback(OnUpgrade);
    }

    protected override void OnEnabled() => LobbyData.Slots.VehicleSlots.OnChange += OnSlotsChanged;

    protected override void OnDisabled()
    {
        LobbyData.Slots.VehicleSlots.OnChange -= OnSlotsChanged;
        // LevelUp hides the effect only at its end, so closing the window midway has to do it
        // here.
        LevelUpEffect.SetActive(false);
    }

    /// <summary>
    /// Rows in the middle of their upgrade animation ignore this redraw and finish first.
    /// </summary>
    private void OnSlotsChanged(List<VehicleSlot> slots, List<VehicleSlot> previous) => Show(VehicleIdentifier);

    private void OnButtonSelect()
    {
        LobbyData.User.SelectedVehicleId = VehicleIdentifier;
        PartyManager.Instance.Game.SetChooseVehicle();
        UIManager.Instance.HideAllWindow();
        UIManager.Instance.Show<LobbyMainInterface>();
    }

    private void Scroll(int step)
    {
        var configs = SelectTankWindow.OrderedConfigs;
        // A vehicle missing from the list gives -1, which is treated as the first entry.
        var index = Math.Max(0, configs.FindIndex(config => config.ConfigId == VehicleIdentifier));
        // Adding Count keeps the sum from going negative: of 10 vehicles, index 0 with step -1
        // gives 9, and index 9 with step 1 gives 0. The list must not be empty.
        var vehicle = configs[(index + step + configs.Count) % configs.Count].ConfigId;
        UIManager.Instance.ChangeArgs(new UpgradeTankWindowArgs(vehicle));
        Show(vehicle);
    }

    private void OnUpgrade()
    {
        // The first press only asks for confirmation and previews the increments.
        if (!_isUpgradeState)
        {
            _isUpgradeState = true;
            ReDraw();
            return;
        }

        foreach (var row in Stats)
            row.ApplyUpgrade();
        // Stops a LevelUp still running from an earlier press, which would otherwise hide the
        // effect too early and complete too soon.
        StopAllRoutines();
        StartRoutine(LevelUp());
    }

    private IEnumerator LevelUp()
    {
        LevelUpEffect.SetActive(true);
        yield return Wait.Seconds(LevelUpSeconds);
        LevelUpEffect.SetActive(false);
        // The callback is taken out and cleared before it runs, so it fires once and may itself
        // register a new one without losing it.
        var onComplete = OnLevelUpComplete;
        OnLevelUpComplete = null;
        onComplete?.Invoke();
    }
}
