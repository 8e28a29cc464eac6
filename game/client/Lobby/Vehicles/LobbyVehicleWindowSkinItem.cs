/*
 * Draws one skin button and reports its clicks by index. LobbyVehicleWindowSkins creates the
 * items, gives each an index through SetCallback and then refreshes them with SetSelected.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.UI;
using Grimtread.Model.Vehicles;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Lobby.Vehicles;

/// <summary>One skin of the strip, with its price while it is not owned.</summary>
public sealed class LobbyVehicleWindowSkinItem : Component
{
    /// <summary>
    /// Set by SetCallback, which has to come before SetSelected: an item still at 0 would show the
    /// first skin's icon.
    /// </summary>
    private int _index;
    private Action<int>? _callback;

    public required Button Button { get; init; }

    public required Image IconSkin { get; init; }

    public required Text LabelPrice { get; init; }

    public required SceneObject ContainerLocked { get; init; }

    public required SceneObject ContainerSelected { get; init; }

    public static LobbyVehicleWindowSkinItem Create(Transform parent)
    {
        var button = UIFactory.Well(parent, "skin").Object.Add(new Button());
        // The first skin's icon fills the space until SetSelected puts in the vehicle's own.
        var icon = UIKit.Icon(button.Transform, Skins.All[0].Icon).Filling(8f);
        // Holds both the coin and the price, so hiding this one object removes the whole price
        // tag.
        var tag = UIKit.Decor(button.Transform, "well").Across(Alignment.Bottom, 4f, 42f, 4f).Rect;
        UIKit.Icon(tag, "coin").At(Alignment.Left, 12f, 0f, 28f, 28f);
        return button.Object.Add(new LobbyVehicleWindowSkinItem
        {
            Button = button,
            IconSkin = icon,
            LabelPrice = UIKit.Title(tag, "", Theme.Small).Filling(42f, 2f, 10f, 2f),
            ContainerLocked = tag.Object,
            ContainerSelected = UIKit.Decor(button.Transform, "outline").Tinted(Theme.OwnVehicle).Filling(-3f).Object,
        });
    }

    public void SetCallback(int index, Action<int> callback) => (_index, _callback) = (index, callback);

    /// <summary>
    /// Outline and price tag are independent: a previewed skin that is not owned shows both.
    /// </summary>
    public void SetSelected(VehicleConfig.Identifier identifier, bool isSelected, bool isLocked, int price)
    {
        IconSkin.Sprite = VehiclesRegistry.Instance!.GetLobbySkinIcon(identifier, _index);
        ContainerSelected.SetActive(isSelected);
        ContainerLocked.SetActive(isLocked);
        LabelPrice.Value = price.ToString();
    }

    /// <summary>
    /// Reads the fields at the time of the click, so a click before SetCallback does nothing.
    /// </summary>
    protected override void OnCreated() => Button.Clicked += () => _callback?.Invoke(_index);
}
