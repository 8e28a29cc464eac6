/*
 * Offers a vehicle on a card and makes it the player's selection when the button is pressed. Build
 * creates the card with empty texts, and Setup must then supply the vehicle. The stored identifier
 * links Setup to the later click.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Lobby;
using Grimtread.Client.Social.Parties;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model.Vehicles;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Boxes;

/// <summary>The card of a vehicle that came out of a box, with a button to select it.</summary>
public sealed class AdditionalItemWidget : ItemWidget
{
    /// <summary>
    /// Stays Undefined until Setup runs, and a click before that would store Undefined as the
    /// selection.
    /// </summary>
    private VehicleConfig.Identifier _vehicleIdentifier = VehicleConfig.Identifier.Undefined;

    public required Text TextName { get; init; }

    public required Text TextDescription { get; init; }

    public required Image ImageVehicle { get; init; }

    public required Button AssignButton { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer("vehicle offer").At(Alignment.Center, 0f, 0f, 680f, 700f);
        var card = UIFactory.Panel(root).Filling().Rect;
        return root.Object.Add(new AdditionalItemWidget
        {
            TextName = UIKit.Title(card, "", Theme.Huge).Across(Alignment.Top, -30f, 80f, 30f),
            ImageVehicle = UIKit.Icon(card, "vehicle").At(Alignment.Top, 0f, -130f, 420f, 274f),
            TextDescription = UIKit.Label(card, "", 28f).Wrapped().Across(Alignment.Top, -420f, 120f, 50f),
            AssignButton = UIKit.MainButton<ButtonWidget>(card, "[ui_select]", 36f).InButtonRow(0),
        }).Object;
    }

    public void Setup(VehicleConfig.Identifier vehicle)
    {
        _vehicleIdentifier = vehicle;
        TextName.Value = Localization.OfVehicle(vehicle, "title");
        TextDescription.Value = Localization.OfVehicle(vehicle, "description");
        // The registry must exist by now, since a null Instance throws here.
        ImageVehicle.Sprite = VehiclesRegistry.Instance!.GetVehicleSprite(vehicle);
    }

    public void SelectVehicle()
    {
        // SetChooseVehicle takes no argument, so the new id is stored before the party is told.
        LobbyData.User.SelectedVehicleId = _vehicleIdentifier;
        PartyManager.Instance.Game.SetChooseVehicle();
    }

    /// <summary>
    /// Subscribing here and not in Setup keeps a reused card from selecting several times per
    /// click.
    /// </summary>
    protected override void OnCreated() => AssignButton.Clicked += SelectVehicle;
}
