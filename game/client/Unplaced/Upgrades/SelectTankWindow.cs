/*
 * Creates one card per vehicle configuration and lays the cards out by hand in two blocks, opened
 * vehicles above a separator and locked ones below. The cards are made once in OnCreated; after
 * that ReDraw only moves and refreshes them, on each showing and on each slot change while the
 * window is enabled. A click on a card shows the upgrade window for its vehicle.
 */
using Grimtread.Client.Lobby;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.UI.Effects;
using Grimtread.Client.Unplaced.Widgets;
using Grimtread.Model;
using Grimtread.Model.Unplaced;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Upgrades;

/// <summary>A grid of all vehicles with their blueprints, owned ones first. A card opens the <see cref="UpgradeTankWindow"/>.</summary>
[Window(WindowItemType.Window)]
public sealed class SelectTankWindow : Window
{
    private const int Columns = 3;
    private const float SeparatorHeight = 60f;

    /// <summary>
    /// The step from one card to the next: 480 + 28 = 508 across and 290 + 28 = 318 down.
    /// </summary>
    private static readonly Vector2 Pitch = SelectTankItem.Size + new Vector2(28f, 28f);

    /// <summary>
    /// Keeps the order of OrderedConfigs, which ReDraw and GetFirstOpened rely on.
    /// </summary>
    private readonly List<SelectTankItem> _items = [];

    public required RectTransform Container { get; init; }

    public required Image Separator { get; init; }

    public required Text Title { get; init; }

    public IReadOnlyList<SelectTankItem> Items => _items;

    /// <summary>The vehicles in the order in which this window and the <see cref="UpgradeTankWindow"/> list them.</summary>
    public static List<VehicleConfig> OrderedConfigs =>
        Application.Get<VehicleConfigStorage>(ABTestConfiguration.UserCategory).GetOrderedConfigs();

    public static SceneObject Build()
    {
        var frame = WindowFrame.Screen("tank list", "").GoingBackOnClose();
        var container = UIFactory.List(frame.Root).Filling(0f, 0f, 0f, 140f).Content!;
        // Arrange positions the cards and ReDraw sets the container's height, so the automatic
        // layout and fitter are removed to keep them from overriding both.
        container.Get<VerticalLayout>()!.Remove();
        container.Get<ContentFitter>()!.Remove();
        return frame.Attach(new SelectTankWindow
        {
            Title = frame.Title,
            Container = container,
            Separator = UIKit.Solid(container, Theme.TextQuiet.WithAlpha(0.4f)),
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        InfoWindow.ForceHide();
        CameraBlurBehaviour.Show();
        ReDraw();
        // This comes after ReDraw so that new vehicles still get their mark on this showing. The
        // next redraw finds them in SeenVehicles and drops it.
        SeenVehicles.Add(LobbyData.Slots.VehicleSlots.Value.Where(slot => slot.Level > 0).Select(slot => slot.VehicleConfigId));
    }

    /// <summary>
    /// Returns the first opened vehicle in configuration order, or null when none is opened.
    /// </summary>
    public SelectTankItem? GetFirstOpened() => _items.Find(item => LobbyData.Slots.IsOpened(item.VehicleIdentifier));

    protected override void OnCreated()
    {
        foreach (var config in OrderedConfigs)
        {
            var item = ObjectTemplates.Create<SelectTankItem>(Container)!;
            item.Configurate(config.ConfigId, vehicle => UIManager.Instance.Show<UpgradeTankWindow>(new UpgradeTankWindowArgs(vehicle)));
            _items.Add(item);
        }
    }

    protected override void OnEnabled() => LobbyData.Slots.VehicleSlots.OnChange += OnSlotsChanged;

    protected override void OnDisabled() => LobbyData.Slots.VehicleSlots.OnChange -= OnSlotsChanged;

    /// <summary>
    /// Lays the cards out in rows, starting at the given distance from the top, and returns the distance of their bottom edge.
    /// </summary>
    private static float Arrange(IEnumerable<SelectTankItem> items, float top)
    {
        // Seven cards give rows of 3, 3 and 1. With no cards the loop is skipped and top comes
        // back unchanged.
        foreach (var row in items.Chunk(Columns))
        {
            // Columns 0, 1 and 2 land at x = -508, 0 and 508. The "- 1" centres the grid for three
            // columns only, so it must change together with Columns. A short last row fills from
            // the left.
            foreach (var (column, item) in row.Index())
                item.At(Alignment.Top, (column - 1) * Pitch.x, -top - 14f, SelectTankItem.Size.x, SelectTankItem.Size.y).ReDraw();
            top += Pitch.y;
        }

        return top;
    }

    private void OnSlotsChanged(List<VehicleSlot> slots, List<VehicleSlot> previous) => ReDraw();

    private void ReDraw()
    {
        // A lookup keeps the cards' order within each group and yields an empty sequence for a
        // missing key, so owning none or all of the vehicles needs no special case.
        var byOwnership = _items.ToLookup(item => LobbyData.Slots.IsOpened(item.VehicleIdentifier));
        // With four opened cards depth is 2 × 318 = 636, the separator sits at -666 and the locked
        // block starts at 696.
        var depth = Arrange(byOwnership[true], 0f);
        Separator.At(Alignment.Top, 0f, -depth - SeparatorHeight / 2f, Columns * Pitch.x, 3f).Object.SetActive(byOwnership[false].Any());
        Container.Height = Arrange(byOwnership[false], depth + SeparatorHeight);
        Title.Value = Localization.Get("[ui_lobby_select_tank_title]", byOwnership[true].Count(), _items.Count);
    }
}
