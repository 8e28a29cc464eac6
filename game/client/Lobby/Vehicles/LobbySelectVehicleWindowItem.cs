/*
 * Shows one vehicle in the list and opens its window on a click. Setup binds the vehicle with its
 * picture and title, which do not depend on progress. ReDraw reads ownership, level, talents and
 * selection afresh, so it has to run after Setup and again whenever one of these changes. Locked
 * and owned cards share the same controls, and two groups are switched to tell them apart.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Widgets;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Vehicles;

/// <summary>One card of the vehicle list.</summary>
public sealed class LobbySelectVehicleWindowItem : Component
{
    /// <summary>
    /// The list window takes its grid cells and its content width from this, so a change here
    /// reshapes the whole list.
    /// </summary>
    public static readonly Vector2 Size = new(420f, 340f);

    private static readonly Color LockedTint = new(0.72f, 0.76f, 0.84f);

    public required Button Button { get; init; }

    public required Image Icon { get; init; }

    public required Text LabelTitle { get; init; }

    public required Text LabelUnlock { get; init; }

    public required VehicleLevelBar LevelBar { get; init; }

    public required NotificationWidget TalentsBadge { get; init; }

    public required SceneObject ContainerLocked { get; init; }

    public required SceneObject ContainerUnlocked { get; init; }

    public required SceneObject SelectedFrame { get; init; }

    /// <summary>
    /// Both ReDraw and the click handler read this, so Setup has to come before either.
    /// </summary>
    public VehicleConfig.Identifier VehicleId { get; private set; }

    public static SceneObject Build()
    {
        var card = UIKit.Layer("vehicle card").At(Alignment.Center, 0f, 0f, Size.x, Size.y);
        var button = UIKit.PanelButton<Button>(card, "panel").Filling();
        var body = button.Transform;
        // What goes into this group, the halo and the level bar, disappears for a locked vehicle.
        // The picture and title are put in the body instead, because they show in both states.
        var unlocked = UIKit.Group(body, "unlocked");
        UIKit.Decor(unlocked, "halo").Tinted(Theme.Ally.WithAlpha(0.3f)).At(Alignment.Center, 0f, 6f, 410f, 270f);
        var icon = UIKit.Icon(body, "vehicle").At(Alignment.Center, 0f, 4f, 340f, 208f);
        var locked = UIKit.Group(body, "locked");
        UIKit.Icon(locked, "lock").Tinted(Theme.TextQuiet).At(Alignment.TopRight, -20f, -20f, 40f, 40f);
        return card.Object.Add(new LobbySelectVehicleWindowItem
        {
            Button = button,
            Icon = icon,
            LabelTitle = UIKit.Title(body, "").Aligned(Alignment.Left).At(Alignment.TopLeft, 24f, -18f, 320f, 44f),
            LabelUnlock = UIKit.Label(locked, "", 26f).Across(Alignment.Bottom, 24f, 40f, 20f),
            LevelBar = VehicleLevelBar.Create(unlocked).Across(Alignment.Bottom, 18f, 54f, 22f),
            SelectedFrame = UIKit.Decor(body, "outline").Tinted(Theme.OwnVehicle).Filling(-2f).Object,
            TalentsBadge = NotificationWidget.CreateGreen(body),
            ContainerLocked = locked.Object,
            ContainerUnlocked = unlocked.Object,
        }).Object;
    }

    public void Setup(VehicleConfig.Identifier vehicle)
    {
        VehicleId = vehicle;
        Icon.Sprite = VehiclesRegistry.Instance!.GetVehicleTrophySprite(vehicle);
        LabelTitle.Value = Localization.OfVehicle(vehicle, "title");
    }

    public void ReDraw()
    {
        var isOwned = LobbyData.Slots.IsOpened(VehicleId);
        var level = VehicleLevelModule.ForHero(VehicleId, 0);
        ContainerLocked.SetActive(!isOwned);
        ContainerUnlocked.SetActive(isOwned);
        // Compared on each redraw; a card does not notice by itself that another vehicle was
        // selected.
        SelectedFrame.SetActive(VehicleId == LobbyData.User.SelectedVehicleId);
        Icon.Color = isOwned ? Color.White : LockedTint;
        // Written for owned vehicles too, where it stays unseen, as the label lies inside
        // ContainerLocked.
        LabelUnlock.Value = LobbyData.UnlockHint(VehicleId);
        LevelBar.Show(level);
        // The badge sits outside ContainerUnlocked, so hiding that group does not cover it. A
        // locked vehicle therefore passes 0 in place of its open talents.
        TalentsBadge.SetValue(isOwned ? level.TalentsLeft : 0);
    }

    protected override void OnCreated() => Button.Clicked += OnButton;

    /// <summary>
    /// Ownership is not checked, so locked vehicles open their window as well. The list window put
    /// up the blur when it was shown, and it is taken down here because this way out does not pass
    /// through the back button.
    /// </summary>
    private void OnButton()
    {
        Sounds.Click();
        LobbyBlurWidget.Hide();
        UIManager.Instance.Show<LobbyVehicleWindow>(new LobbyVehicleWindowArgs(VehicleId));
    }
}
