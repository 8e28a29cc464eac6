/*
 * Asks the player to confirm a vehicle upgrade, sends the purchase and reports the outcome through
 * the callback in the args. OnShow fills the texts, price and stats behind a raised blocker, and
 * OnShowAnimated starts the stat preview and lowers it. A confirm click goes through
 * ProcessConfirm, which either refuses, or sends the request and plays the result. Refusal,
 * failure, success and the close button all end in Hide, which closes the popup and then invokes
 * the callback.
 */
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model.Vehicles;
using Vek.Core.Configuration;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Layout;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Vehicles;

/// <param name="IsFreeMode">Skips the cost checks.</param>
/// <param name="Callback">Called once when the popup has closed, with whether the vehicle was upgraded.</param>
public sealed record LobbyVehicleConfirmWindowArgs(
    VehicleConfig.Identifier VehicleIdentifier, VehicleUpgradeRequirements Cost, bool IsFreeMode, Action<bool>? Callback) : IWindowArgs;

/// <summary>Shows what the next level of a vehicle brings and costs, and buys it.</summary>
[Window(WindowItemType.Popup)]
public sealed class LobbyVehicleConfirmWindow : Window
{
    /// <summary>
    /// Serves as both the row pitch and the unit of the group's height: four traits reserve 4 * 44
    /// = 176.
    /// </summary>
    private const float TraitHeight = 44f;

    /// <summary>
    /// Key is the caption on the left, Text the name under which the vehicle's own value is looked
    /// up. Build creates TraitLabels in this order and ShowUpgrade pairs them by index, so a new
    /// entry needs no other change.
    /// </summary>
    private static readonly (string Key, string Text)[] Traits =
    [
        ("[ui_stat_speed]", "speed"), ("[ui_stat_range]", "range"), ("[ui_stat_reload]", "reload"),
        ("[ui_stat_ability_range]", "ability_range"),
    ];

    private VehicleConfig.Identifier _vehicle;
    /// <summary>
    /// Cleared by Hide, so one show delivers one result.
    /// </summary>
    private Action<bool>? _callback;

    public required Text LabelTitle { get; init; }

    public required Text LabelAttackDescription { get; init; }

    public required Text LabelAbilityDescription { get; init; }

    /// <summary>The labels of speed, range, reload and ability range.</summary>
    public required IReadOnlyList<Text> TraitLabels { get; init; }

    /// <summary>The stat rows: health, damage and ability.</summary>
    public required IReadOnlyList<LobbyVehicleConfirmWindowStat> Stats { get; init; }

    public required LobbyVehicleConfirmButton ConfirmButtonWidget { get; init; }

    public required Button ButtonClose { get; init; }

    /// <summary>
    /// Active from OnShow until OnShowAnimated, and again from the moment a purchase is sent. It
    /// also holds off the back key.
    /// </summary>
    public required SceneObject Blocker { get; init; }

    public Button ButtonConfirm => ConfirmButtonWidget.Button;

    public static SceneObject Build()
    {
        var frame = WindowFrame.Dialog("upgrade confirmation", "", 1160f, 740f);
        var about = UIKit.Group(frame.Body, "about").Filling(44f, 180f, 520f, 140f);
        about.Object.Add(new VerticalLayout
        {
            Spacing = 32f, ControlsChildWidth = true, ControlsChildHeight = true, ExpandsChildWidth = true,
        });
        // Created before the traits group, because the vertical layout stacks children in the
        // order they are added.
        var (attack, ability) = (Paragraph(), Paragraph());
        var traits = UIKit.Group(about, "traits");
        traits.Object.Add(new LayoutElement { PreferredHeight = TraitHeight * Traits.Length });
        var stats = UIKit.Group(frame.Body, "stats").Filling(660f, 180f, 22f, 140f);
        return frame.Attach(new LobbyVehicleConfirmWindow
        {
            LabelTitle = frame.Title,
            LabelAttackDescription = attack,
            LabelAbilityDescription = ability,
            TraitLabels = [.. Traits.Select((trait, i) => Trait(trait.Key, -i * TraitHeight))],
            Stats =
            [
                VehicleStatRow.Create<LobbyVehicleConfirmWindowStat>(stats, "talent-health", "[ui_stat_health]", 0f),
                VehicleStatRow.Create<LobbyVehicleConfirmWindowStat>(stats, "talent-damage", "[ui_stat_damage]", -100f),
                VehicleStatRow.Create<LobbyVehicleConfirmWindowStat>(stats, "bolt", "[ui_stat_ability]", -200f),
            ],
            ConfirmButtonWidget = LobbyVehicleConfirmButton.Create(frame.Body, "[ui_upgrade]").At(Alignment.Bottom, 0f, 36f, 460f, 120f),
            ButtonClose = frame.Close,
            Blocker = UIKit.Blocker(frame.Root).Hidden().Object,
        });

        Text Paragraph() => UIKit.Label(about, "", 26f).Tinted(Theme.TextStrong).Wrapped().Aligned(Alignment.TopLeft);

        Text Trait(string key, float y)
        {
            // The caption and the value share y, which runs 0, -44, -88, -132 down the group.
            UIKit.Label(traits, key).Aligned(Alignment.Left).At(Alignment.TopLeft, 0f, y, 360f, 40f);
            return UIKit.Title(traits, "", Theme.Small).Aligned(Alignment.Right).At(Alignment.TopRight, 0f, y, 220f, 40f);
        }
    }

    /// <summary>
    /// The args are required: null fails at the deconstruction, and a vehicle without a slot throws
    /// before the window is filled.
    /// </summary>
    public override void OnShow(IWindowArgs? args)
    {
        (_vehicle, var cost, var isFreeMode, _callback) = (LobbyVehicleConfirmWindowArgs)args!;
        var slot = LobbyData.Slots.GetVehicleSlot(_vehicle) ?? throw new ArgumentException($"{_vehicle} is not owned.", nameof(args));
        ConfirmButtonWidget.Setup(cost.Cost, LobbyData.Gold.Value, cost.Experience, slot.Experience, hidePlus: false);
        // Has to follow Setup, which would otherwise put the real cost checks back.
        if (isFreeMode)
            ConfirmButtonWidget.SetFreeMode();
        ShowUpgrade(slot);
        // A successful purchase shrinks the button to 0, so a later show has to restore its scale.
        ButtonConfirm.Transform.LocalScale = Vector3.One;
        Blocker.SetActive(true);
    }

    /// <summary>Closes the popup and passes the result to the caller.</summary>
    public async Task Hide(bool result)
    {
        // The field is emptied before the wait, so a second Hide within the 0.2 seconds finds null
        // and the callback does not run twice.
        var callback = _callback;
        _callback = null;
        UIManager.Instance.DirectlyHide<LobbyVehicleConfirmWindow>();
        await Step.Seconds(0.2f, ObjectLifetime.Of(this));
        callback?.Invoke(result);
    }

    /// <summary>
    /// Runs the purchase from click to close. The cost check uses the flags taken when the popup
    /// was shown, and free mode has set both to true.
    /// </summary>
    public async Task ProcessConfirm()
    {
        if (!ConfirmButtonWidget.IsExpEnough || !ConfirmButtonWidget.IsGoldEnough)
        {
            await Refuse();
            return;
        }

        var cancellation = ObjectLifetime.Of(this);
        // Raised before the first await so that a second click cannot send another request.
        // Nothing lowers it here, since both remaining paths close the popup and the next show
        // resets it.
        Blocker.SetActive(true);
        // A failed request closes the popup with false and skips the sounds and the stat
        // animation.
        if (!await new UpgradeVehicleTask(_vehicle).SendAsync(cancellation))
        {
            await Hide(false);
            return;
        }

        Sounds.Play(Sounds.Clips.TrophyAdd);
        Sounds.Play(Sounds.Clips.UIUpgradeToConfirm);
        ButtonConfirm.Transform.TweenScale(0f, 0.2f).Ease(Ease.InBack);
        foreach (var stat in Stats)
            stat.Apply();
        await Step.Seconds(0.1f, cancellation);
        // The rows run side by side, and the popup stays open until the slowest has finished.
        await Task.WhenAll(Stats.Select(stat => stat.Confirm()));
        await Step.Seconds(0.1f, cancellation);
        await Hide(true);
    }

    protected override void OnCreated()
    {
        ButtonClose.Clicked += () => Hide(false).Forget();
        ButtonConfirm.Clicked += () => ProcessConfirm().Forget();
        // Evaluated on demand, so the back key follows the blocker's current state.
        Get<BackKeyHandler>()!.IsBlocked = () => Blocker.IsActive;
    }

    protected override void OnShowAnimated()
    {
        Sounds.Play(Sounds.Clips.UIUpgradeToConfirm);
        foreach (var stat in Stats)
            stat.ToConfirm();
        Blocker.SetActive(false);
    }

    /// <summary>
    /// Fills the texts and the current and next stats. At Level 3 the title gets 4, and the ability
    /// row compares the configs of levels 3 and 4; a missing ability config counts as 0 damage.
    /// </summary>
    private void ShowUpgrade(VehicleSlot slot)
    {
        LabelTitle.Value = Localization.Get("[ui_lobby_upgrade_confirm_title]", slot.Level + 1);
        LabelAttackDescription.Value = Localization.OfVehicle(_vehicle, "description");
        LabelAbilityDescription.Value = Localization.OfVehicle(_vehicle, "ability");
        for (var i = 0; i < Traits.Length; i++)
            TraitLabels[i].Value = Localization.OfVehicle(_vehicle, Traits[i].Text);

        var (current, next) = (slot.GetCurrentLevelConfig(UserCategory.A), slot.GetNextLevelConfig(UserCategory.A));
        // The indexes follow the order in which Build lists the rows: health, damage, ability.
        Stats[0].Setup(current.Health, next.Health);
        Stats[1].Setup(current.AmmoDamage, next.AmmoDamage);
        Stats[2].Setup(slot.GetAbilityConfig(slot.Level)?.Damage ?? 0, slot.GetAbilityConfig(slot.Level + 1)?.Damage ?? 0);
    }

    /// <summary>
    /// Closes the popup and waits for its callback to get false before the reason is shown. When
    /// both costs are short, the message names the second one, because gold is blamed only if
    /// IsExpEnough holds.
    /// </summary>
    private async Task Refuse()
    {
        await Hide(false);
        Sounds.Click();
        if (ConfirmButtonWidget.IsExpEnough)
            LobbyInfoWindow.Show(InfoWindow.Type.NotEnougGold);
        else
            LobbyInfoWindow.Show("[ui_lobby_upgrade_not_enough_exp]");
    }
}
