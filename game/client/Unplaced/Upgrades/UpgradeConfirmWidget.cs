/*
 * Shows what the next level costs and guards the upgrade button. ReDraw takes the state and the
 * amounts from its caller, works out which resource is short and stores that in two flags. A click
 * reads those flags and either invokes the callback or opens a window that names the shortage. The
 * widget doesn't know what an upgrade does, nor does it count the presses: the owner passes that
 * in as isUpgradeState.
 */
using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.Vehicles;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.UI.Effects;
using Grimtread.Client.Unplaced.Widgets;
using Vek.Core.Logging;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Upgrades;

/// <summary>The blueprints and the price of a vehicle's next level, with the upgrade button.</summary>
public sealed class UpgradeConfirmWidget : Component
{
    /// <summary>
    /// Holds a single callback; SetCallback replaces the previous one.
    /// </summary>
    private Action? _callback;
    /// <summary>
    /// Both flags date from the last ReDraw, so a change in gold or blueprints reaches the click
    /// check only after another one.
    /// </summary>
    private bool _notEnoughCoins;
    private bool _notEnoughCards;

    public enum State
    {
        Normal = 0,
        Closed = 1,
        Max = 2,
    }

    public required LobbyVehicleConfirmButton Price { get; init; }

    public required Text LabelDescription { get; init; }

    public required Text LabelConfirm { get; init; }

    public required SliderWidget Progress { get; init; }

    public required SceneObject ButtonGlow { get; init; }

    public Button ButtonUpgrade => Price.Button;

    public static UpgradeConfirmWidget Create(Transform parent)
    {
        var root = UIFactory.Box(parent, "upgrade");
        var price = LobbyVehicleConfirmButton.Create(root, "[ui_upgrade]").Across(Alignment.Bottom, 0f, 124f);
        // ReDraw fetches this widget from the price button with a null-forgiving Get, so it has to
        // be added here.
        price.Object.Add(new ButtonInactiveWidget { InactiveSprite = Sprite.Load("button"), ButtonText = UIFactory.Caption(price.Button) });
        return root.Object.Add(new UpgradeConfirmWidget
        {
            Price = price,
            LabelDescription = UIKit.Title(root, "").Across(Alignment.Top, -8f, 44f),
            LabelConfirm = UIKit.Title(root, "[ui_upgrade_confirm]").Tinted(Theme.OwnVehicle).Across(Alignment.Top, -8f, 44f),
            Progress = SliderWidget.Create(root, "blueprint").Across(Alignment.Top, -70f, 46f, 30f),
            ButtonGlow = UIParticles.Sparkles(price.Transform, 540f, 120f, rate: 20f).Object,
        });
    }

    public void SetCallback(Action callback) => _callback = callback;

    /// <param name="isUpgradeState">The first of the two presses has been made.</param>
    public void ReDraw(State state, bool isUpgradeState, int bluePrintsCount, int bluePrintsRequest, int currentLevel, int costSecondary)
    {
        _notEnoughCoins = state != State.Closed && LobbyData.Gold.Value < costSecondary;
        _notEnoughCards = state == State.Normal && bluePrintsCount < bluePrintsRequest;
        // A lack of coins is left out on purpose of this flag: the button then stays active and a
        // click can explain the shortage. With 10 of 10 blueprints and too little gold, isReady is
        // true and _notEnoughCoins is true as well.
        var isReady = state == State.Normal && !_notEnoughCards;

        var key = state switch
        {
            State.Closed => "[ui_lobby_upgrade_tank_window_description_not_opened]",
            State.Max => "[ui_lobby_upgrade_tank_window_description_max_improved]",
            _ => "[ui_lobby_upgrade_tank_window_description_next_level]",
        };
        // The next level is passed to each of the three texts, so level 4 passes 5.
        LabelDescription.Value = Localization.Get(key, currentLevel + 1);
        LabelDescription.Color = isReady ? Theme.TextStrong : Theme.TextQuiet;
        // The description and the confirm label occupy the same place, so exactly one of them is
        // shown.
        LabelDescription.Object.SetActive(!isUpgradeState);
        LabelConfirm.Object.SetActive(isUpgradeState);

        // At the top level the bar is simply set to its maximum and the blueprint counts are
        // ignored.
        if (state == State.Max)
            Progress.SetMaxValue();
        else
            Progress.SetValue(bluePrintsCount, bluePrintsRequest, restOnly: false);
        Price.Setup(costSecondary, LobbyData.Gold.Value, expNeed: 0, expExist: 0, hidePlus: true);
        Price.Get<ButtonInactiveWidget>()!.SetInactive(!isReady);
        // Comes after Setup so that the quiet colour is the last one applied to the price.
        if (!isReady)
            Price.LabelGold.Color = Theme.TextQuiet;
        // The button exists for the player only in the Normal state; a closed or fully improved
        // vehicle has nothing to press.
        ButtonUpgrade.Object.SetActive(state == State.Normal);
        ButtonGlow.SetActive(isReady && isUpgradeState);
    }

    protected override void OnCreated() => ButtonUpgrade.Clicked += OnButtonUpgrade;

    private void OnButtonUpgrade()
    {
        Sounds.Click();
        if (!_notEnoughCards && !_notEnoughCoins)
        {
            _callback?.Invoke();
            return;
        }

        // When both are short, the blueprints are reported and the coins are not.
        LobbyInfoWindow.Show(_notEnoughCards ? InfoWindow.Type.NotEnoughCards : InfoWindow.Type.NotEnoughCoins);
        Log.Error(_notEnoughCards ? "NOT ENOUGHT CARDS" : "NOT ENOUGHT COINS");
    }
}
