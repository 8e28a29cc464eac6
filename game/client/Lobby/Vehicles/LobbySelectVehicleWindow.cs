/*
 * Lists the available vehicles as cards in two grids, owned above locked, over a blurred lobby.
 * OnCreated makes one card per vehicle, and OnShow has Rearrange sort them, so a vehicle gained
 * since the last visit moves up when the window opens again. The cards are kept and moved between
 * the grids, not rebuilt. The back button removes the blur and returns to the main lobby.
 */
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Layout;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Vehicles;

/// <summary>The list of all vehicles: the owned ones first, the locked ones below.</summary>
[Window(WindowItemType.Window)]
public sealed class LobbySelectVehicleWindow : Window
{
    private const int Columns = 4;
    private const float Gap = 32f;

    /// <summary>
    /// Stays in configuration order, on which the sorting in Rearrange and the fallback of
    /// GetDefaultVehicle depend.
    /// </summary>
    private readonly List<LobbySelectVehicleWindowItem> _items = [];

    public required Button ButtonBack { get; init; }

    public required RectTransform ContainerUnlocked { get; init; }

    public required RectTransform ContainerLocked { get; init; }

    public required Text HeadingLocked { get; init; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Screen("vehicle list", "[ui_lobby_vehicles]");
        var list = UIFactory.List(frame.Root, spacing: 18f).Filling(0f, 0f, 0f, 140f);
        var content = list.Content!;
        // Each column brings one gap, and the last gap is taken off again: 4 * (420 + 32) - 32 =
        // 1776. The grids use the same constants, so four cards fill the width exactly.
        var width = Columns * (LobbySelectVehicleWindowItem.Size.x + Gap) - Gap;
        (content.AnchorMin, content.AnchorMax) = (new Vector2(0.5f, 1f), new Vector2(0.5f, 1f));
        content.SizeDelta = new Vector2(width, 0f);
        var layout = content.Get<VerticalLayout>()!;
        (layout.Padding, layout.ControlsChildHeight) = (new Padding(0f, 0f, 10f, 30f), true);

        // The order of creation is the order on screen. The initializer below runs from top to
        // bottom, so HeadingLocked has to stay before ContainerLocked there.
        Heading(content, "[ui_lobby_vehicles_owned]");
        var unlocked = Grid(content, "unlocked");
        return frame.Attach(new LobbySelectVehicleWindow
        {
            ButtonBack = frame.Close,
            ContainerUnlocked = unlocked,
            HeadingLocked = Heading(content, "[ui_lobby_vehicles_locked]"),
            ContainerLocked = Grid(content, "locked"),
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        LobbyBlurWidget.Show();
        Rearrange();
    }

    /// <summary>Sorts the cards into the two areas, each in configuration order, and redraws them.</summary>
    public void Rearrange()
    {
        foreach (var item in _items)
        {
            item.Transform.SetParent(LobbyData.Slots.IsOpened(item.VehicleId) ? ContainerUnlocked : ContainerLocked, keepsWorldPose: false);
            // Sending every card to the end in turn rebuilds the configuration order, even for
            // cards that keep their parent. If A and C are owned and B is unlocked, the upper grid
            // becomes A, B, C and not A, C, B.
            item.Transform.SetAsLastSibling();
            item.ReDraw();
        }

        // Checked after the loop, when the cards have their final parents; with every vehicle
        // owned, the heading goes away.
        HeadingLocked.Object.SetActive(ContainerLocked.ChildCount > 0);
    }

    /// <summary>The button of the default vehicle's card, or else of the first card.</summary>
    public Button? GetDefaultVehicle() =>
        (_items.Find(item => item.VehicleId == LobbyData.Play.DefaultVehicle) ?? _items.FirstOrDefault())?.Button;

    public void OnButtonBack()
    {
        LobbyBlurWidget.Hide();
        LobbyNavigation.ReturnTo<LobbyMainInterface>();
    }

    protected override void OnCreated()
    {
        ButtonBack.Clicked += OnButtonBack;
        // The condition is a callback, so it follows the tutorial as it opens and closes.
        Get<BackKeyHandler>()!.IsBlocked = () => LobbyNavigation.IsTutorialOpen;
        foreach (var vehicle in LobbyData.Play.AvailableVehicles)
        {
            // The locked grid is just a first parent; Rearrange picks the right one when the
            // window is shown.
            var item = ObjectTemplates.Create<LobbySelectVehicleWindowItem>(ContainerLocked)!;
            item.Setup(vehicle);
            _items.Add(item);
        }
    }

    private static Text Heading(Transform content, string key)
    {
        var heading = UIKit.Title(content, key).Tinted(Theme.TextQuiet).Aligned(Alignment.BottomLeft);
        // The vertical layout controls the height of its children, so the heading states the
        // height that it wants.
        heading.Object.Add(new LayoutElement { PreferredHeight = 52f });
        return heading;
    }

    private static RectTransform Grid(Transform content, string name)
    {
        var grid = UIFactory.Box(content, name);
        grid.Object.Add(
            new GridLayout { CellSize = LobbySelectVehicleWindowItem.Size, Spacing = new Vector2(Gap, Gap), Columns = Columns });
        return grid;
    }
}
