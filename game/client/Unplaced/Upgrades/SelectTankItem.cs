/*
 * Builds a vehicle card and keeps it in step with the player's slots. Build assembles the
 * controls, Configurate binds the card to a vehicle and a click callback, and ReDraw sets what
 * depends on ownership, on the seen vehicles and on the slot. Configurate has to run first, as
 * ReDraw returns at once while the identifier is Undefined.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Lobby;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.Unplaced.Widgets;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Upgrades;

/// <summary>One card of the <see cref="SelectTankWindow"/>.</summary>
public sealed class SelectTankItem : Component
{
    public static readonly Vector2 Size = new(480f, 290f);

    private static readonly Color LockedColor = new(0.5f, 0.54f, 0.62f);

    /// <summary>
    /// Null until Configurate runs; a click before that does nothing.
    /// </summary>
    private Action<VehicleConfig.Identifier>? _callback;

    public required Button Button { get; init; }

    public required Image TankIcon { get; init; }

    public required Text TankName { get; init; }

    public required SceneObject NewMark { get; init; }

    public required Text TrophyCount { get; init; }

    public required VehicleLevelSlider LevelSlider { get; init; }

    public VehicleConfig.Identifier VehicleIdentifier { get; private set; } = VehicleConfig.Identifier.Undefined;

    public static SceneObject Build()
    {
        var card = UIKit.Layer("tank card").At(Alignment.Center, 0f, 0f, Size.x, Size.y);
        var button = UIKit.PanelButton<ButtonWidget>(card, "panel").Filling();
        var body = button.Transform;
        var mark = UIKit.Decor(body, "plate-red").At(Alignment.TopRight, -18f, -18f, 110f, 44f);
        UIKit.Title(mark.Transform, "[ui_new]", Theme.Small).Filling(6f);
        var trophies = UIKit.Title(body, "").Aligned(Alignment.Right).At(Alignment.TopRight, -68f, -18f, 100f, 44f);
        UIKit.Icon(trophies.Transform, "trophy").At(Alignment.Right, 48f, 0f, 40f, 40f);
        return card.Object.Add(new SelectTankItem
        {
            Button = button,
            TankIcon = UIKit.Icon(body, "vehicle").At(Alignment.Center, 0f, 0f, 240f, 156f),
            TankName = UIKit.Title(body, "").Aligned(Alignment.Left).At(Alignment.TopLeft, 24f, -18f, 290f, 44f),
            NewMark = mark.Object,
            TrophyCount = trophies,
            LevelSlider = VehicleLevelSlider.Create(body).Across(Alignment.Bottom, 20f, 40f, 48f),
        }).Object;
    }

    public void Configurate(VehicleConfig.Identifier vehicle, Action<VehicleConfig.Identifier> callback)
    {
        (VehicleIdentifier, _callback) = (vehicle, callback);
        TankIcon.Sprite = VehiclesRegistry.Instance!.GetVehicleSprite(vehicle);
        TankName.Value = Localization.OfVehicle(vehicle, "title");
    }

    public void ReDraw()
    {
        if (VehicleIdentifier == VehicleConfig.Identifier.Undefined)
            return;

        var isOpened = LobbyData.Slots.IsOpened(VehicleIdentifier);
        // The mark needs both ownership and absence from SeenVehicles, so a locked card never
        // shows it.
        NewMark.SetActive(isOpened && !SeenVehicles.Contains(VehicleIdentifier));
        // A vehicle without a slot counts as having 0 trophies.
        TrophyCount.Value = (LobbyData.Slots.GetVehicleSlot(VehicleIdentifier)?.Trophies ?? 0).ToString();
        // The count and the mark share the top right corner, so only one may show. This reads the
        // mark's state, so it must stay below the line that sets it.
        TrophyCount.Object.SetActive(isOpened && !NewMark.IsActive);
        // One tint goes to both the vehicle picture and the card's own background image.
        TankIcon.Color = Button.Get<Image>()!.Color = isOpened ? Color.White : LockedColor;
        TankName.Color = isOpened ? Theme.TextStrong : Theme.TextQuiet;
        LevelSlider.Configurate(VehicleIdentifier);
    }

    /// <summary>
    /// The lambda reads the callback and the identifier at click time, so a second Configurate
    /// takes effect without subscribing again.
    /// </summary>
    protected override void OnCreated() => Button.Clicked += () => _callback?.Invoke(VehicleIdentifier);
}
