using Grimtread.Client.Art.Registries;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Vehicles;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.Tutorial.Lobby;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Model;
using Grimtread.Model.Vehicles;
using Vek.Cloud.Client.Inventory;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Talents;

public sealed record VehicleTalentsWindowArgs(VehicleConfig.Identifier VehicleId) : IWindowArgs;

/// <summary>The talent tree of one vehicle. Every change is sent to the server at once, as the whole list of chosen talents.</summary>
[Window(WindowItemType.Window)]
public sealed class VehicleTalentsWindow : Window
{
    private const int Rows = 5;
    private const float RowPitch = 164f;

    private readonly EventObserver<InventoryUpdatedEvent> _inventoryObserver = new();
    private readonly List<VehicleTalentsWindowArrow> _arrows = [];
    private readonly List<SentTalents> _unanswered = [];

    // A node's id occurs once for each point spent on it.
    private List<short> _talents = [];
    private VehicleTalentsWindowItem? _selectedItem;
    private VehicleTalentsWindowItem? _rootNode;

    public required IReadOnlyList<VehicleTalentsWindowLine> Lines { get; init; }

    public required Transform ArrowsParent { get; init; }

    public required VehicleTalentsWindowInfo Info { get; init; }

    public required VehicleTalentsWindowPopup Popup { get; init; }

    public required Text LabelTitle { get; init; }

    public required Text LabelPointsLeft { get; init; }

    public required Button ButtonBack { get; init; }

    public required Button ButtonReset { get; init; }

    public required Button ButtonInfo { get; init; }

    public VehicleConfig.Identifier Identifier { get; private set; }

    /// <summary>The gold that one point costs.</summary>
    public int ApplyPrice { get; private set; }

    public int TalentsTotal { get; private set; }

    public int TalentsLeft => Math.Max(0, TalentsTotal - _talents.Count);

    public Button? RootNodeButton => _rootNode?.Button;

    public Button ApplyButton => Info.ApplyButton;

    /// <summary>The cells of the shown tree, row by row.</summary>
    public IEnumerable<VehicleTalentsWindowItem> Items => Lines.SelectMany(line => line.Items).Where(item => item.IsSetup);

    public static SceneObject Build()
    {
        var frame = WindowFrame.Screen("talents", "");
        var tree = UIFactory.Panel(frame.Root, "tree").At(Alignment.Center, -300f, -52f, 1240f, 880f).Rect;
        var arrows = UIKit.Group(tree, "arrows");
        var points = UIKit.Decor(tree, "well").At(Alignment.TopLeft, 28f, -28f, 270f, 124f).Rect;
        UIKit.Label(points, "[ui_talents_points]").Across(Alignment.Top, -10f, 36f, 14f);
        UIKit.Icon(points, "star").Tinted(Theme.Gain).At(Alignment.Bottom, -38f, 18f, 52f, 52f);
        return frame.Attach(new VehicleTalentsWindow
        {
            ArrowsParent = arrows,
            Lines = [.. Enumerable.Range(0, Rows).Select(row => Line(tree, row))],
            LabelTitle = frame.Title,
            LabelPointsLeft = UIKit.Title(points, "", 52f).Aligned(Alignment.Left).At(Alignment.Bottom, 50f, 12f, 100f, 62f),
            ButtonBack = frame.Close,
            ButtonInfo = UIKit.IconButton<ButtonWidget>(tree, "info", 38f).At(Alignment.BottomLeft, 28f, 28f, 84f, 76f),
            ButtonReset = UIKit.QuietButton<Button>(tree, "[ui_talents_reset_all]", Theme.Small)
                .At(Alignment.BottomLeft, 124f, 28f, 180f, 76f),
            Info = VehicleTalentsWindowInfo.Create(frame.Root).At(Alignment.Center, 636f, -52f, 568f, 880f),
            Popup = VehicleTalentsWindowPopup.Create(frame.Root),
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        new LobbyEvent("talents_open_window").Launch();
        LobbyBlurWidget.Show();
        Identifier = ((VehicleTalentsWindowArgs)args!).VehicleId;
        LabelTitle.Value = $"{Localization.Get("[ui_lobby_talents]")}: {Localization.OfVehicle(Identifier, "title")}";
        Info.ImageVehicle.Sprite = VehiclesRegistry.Instance!.GetVehicleSprite(Identifier);
        Clear();

        var tree = Application.Get<VehicleTalentsConfigStorage>().GetConfig(Identifier);
        ApplyPrice = tree?.PriceApply ?? 0;
        if (tree?.FirstTalent is { } first)
            _rootNode = SpawnNode(tree.AnchorPosition, null, first);
        ReadProfile();
    }

    public int GetPointsInTalent(short id) => _talents.Count(talent => talent == id);

    /// <summary>The cells that have this one as their prerequisite.</summary>
    public List<VehicleTalentsWindowItem> GetNextItems(VehicleTalentsWindowItem item) =>
        [.. Items.Where(next => next.PreviousItem == item)];

    public void Select(VehicleTalentsWindowItem item)
    {
        _selectedItem = item;
        Refresh();
    }

    public void Refresh()
    {
        LabelPointsLeft.Value = TalentsLeft.ToString();
        foreach (var item in Items)
        {
            item.Refresh();
            item.SetSelected(item == _selectedItem);
        }

        _arrows.ForEach(arrow => arrow.Refresh());
        Info.Show(_selectedItem);
    }

    /// <summary>Spends one point on the node. Sends nothing when no point is left.</summary>
    public void ApplyTalent(TalentNodeConfig talent)
    {
        if (TalentsLeft == 0)
            return;

        _talents.Add(talent.Id);
        Send(ApplyPrice).Forget();
    }

    /// <summary>Takes one point back from the node.</summary>
    public void ResetTalent(TalentNodeConfig talent)
    {
        _talents.Remove(talent.Id);
        Send(price: 0).Forget();
    }

    public void ResetTalents()
    {
        _talents.Clear();
        Send(price: 0).Forget();
    }

    /// <summary>Asks the player to confirm that one point is taken back.</summary>
    public void ConfirmPointReset(Action reset) =>
        UIManager.Instance.Show<VehicleTalentsResetWindow>(new VehicleTalentsResetWindowArgs(this, reset, IsOnePoint: true));

    protected override void OnEnabled() => _inventoryObserver.Subscribe(_ => ReadProfile());

    protected override void OnDisabled() => _inventoryObserver.Unsubscribe();

    protected override void OnCreated()
    {
        ButtonBack.Clicked += OnButtonBack;
        ButtonReset.Clicked += () =>
            UIManager.Instance.Show<VehicleTalentsResetWindow>(new VehicleTalentsResetWindowArgs(this, ResetTalents));
        ButtonInfo.Clicked += Popup.Open;
        var backKey = Get<BackKeyHandler>()!;
        backKey.IsBlocked = () => LobbyNavigation.IsTutorialOpen;
        backKey.Pressed = () => (Popup.IsOpened ? Popup.ButtonClose : ButtonBack).Click();
    }

    private static VehicleTalentsWindowLine Line(Transform tree, int row) =>
        UIFactory.Box(tree, "row").Across(Alignment.Center, (Rows / 2 - row) * RowPitch, RowPitch, 40f).Object
            .Add(new VehicleTalentsWindowLine());

    private void Clear()
    {
        (_selectedItem, _rootNode) = (null, null);
        foreach (var item in Items)
            item.Reset();
        _arrows.ForEach(arrow => arrow.Object.Destroy());
        _arrows.Clear();
    }

    private VehicleTalentsWindowItem? SpawnNode(Vector2 anchor, VehicleTalentsWindowItem? previous, TalentNodeConfig node)
    {
        var position = node.Position + anchor;
        var (row, column) = ((int)position.y, (int)position.x);
        if (row < 0 || row >= Lines.Count || column < 0)
        {
            Log.Error($"talents :: node {node.Id} of {Identifier} is at row {row}, column {column}; rows are 0 to {Lines.Count - 1}");
            return null;
        }

        var item = Lines[row].GetItem(column);
        item.Setup(this, previous, node);
        foreach (var child in node.NextTalents.OfType<TalentNodeConfig>())
        {
            // A junction takes no points, so it passes its own prerequisite on.
            if (SpawnNode(anchor, item.IsJunction ? previous : item, child) is not { } next)
                continue;

            var arrow = ObjectTemplates.Create<VehicleTalentsWindowArrow>(ArrowsParent)!;
            arrow.Setup(item, next);
            _arrows.Add(arrow);
        }

        return item;
    }

    // The last list on its way to the server counts as the profile's until the server answers, also when the window is reopened.
    private void ReadProfile()
    {
        var level = VehicleLevelModule.ForHero(Identifier, 0);
        _talents = [.. _unanswered.FindLast(sent => sent.Vehicle == Identifier)?.Talents ?? level.Talents];
        TalentsTotal = level.TalentsTotal;
        Refresh();
    }

    private async Task Send(int price)
    {
        TutorialLobbyWidget.Save(); // who has changed a talent needs no walkthrough, even without one left
        var sent = new SentTalents(Identifier, [.. _talents]);
        _unanswered.Add(sent);
        Refresh();
        await new ApplyTalentsTask(sent.Vehicle, sent.Talents, price).SendAsync(ObjectLifetime.Of(this));
        _unanswered.Remove(sent);
        ReadProfile();
    }

    private void OnButtonBack()
    {
        LobbyBlurWidget.Hide();
        LobbyNavigation.ReturnTo<LobbyVehicleWindow>(new LobbyVehicleWindowArgs(Identifier));
    }

    private sealed record SentTalents(VehicleConfig.Identifier Vehicle, List<short> Talents);
}
