using Vek.Core.Geometry;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Vek.Engine.Tests.UI;

public sealed class LayoutTests : UIFixture
{
    [Fact]
    public void A_row_places_its_children_beside_each_other_and_follows_every_change()
    {
        var row = Box(Canvas.Rect, 0f, 0f, 600f, 100f);
        row.Object.Add(new HorizontalLayout { Padding = new Padding(10f, 0f, 20f, 0f), Spacing = 5f });
        var (a, b, c) = (Box(row, 0f, 0f, 50f, 40f), Box(row, 0f, 0f, 70f, 40f), Box(row, 0f, 0f, 30f, 40f));
        AssertLeft(row, (a, 10f), (b, 65f), (c, 140f));
        Assert.Equal(80f, TopOf(a), 3); // 20 below the upper edge

        b.Object.SetActive(false);
        AssertLeft(row, (a, 10f), (c, 65f));

        b.Object.SetActive(true);
        b.Width = 100f;
        AssertLeft(row, (a, 10f), (b, 65f), (c, 170f));

        c.SetAsFirstSibling();
        AssertLeft(row, (c, 10f), (a, 45f), (b, 100f));

        b.Object.Destroy();
        row.Get<HorizontalLayout>()!.IsReversed = true;
        AssertLeft(row, (a, 10f), (c, 65f));
    }

    [Fact]
    public void Children_share_the_space_by_their_minimum_and_preferred_sizes()
    {
        var row = Box(Canvas.Rect, 0f, 0f, 500f, 100f);
        row.Object.Add(new HorizontalLayout { ControlsChildWidth = true, ControlsChildHeight = true });
        var (rigid, greedy) = (Box(row, 0f, 0f, 1f, 1f), Box(row, 0f, 0f, 1f, 1f));
        rigid.Object.Add(new LayoutElement { MinWidth = 100f, PreferredWidth = 200f, PreferredHeight = 60f });
        greedy.Object.Add(new LayoutElement { MinWidth = 50f, PreferredWidth = 100f, FlexibleWidth = 1f, FlexibleHeight = 1f });
        Host.Step();
        Assert.Equal((200f, 60f, 300f, 100f), (rigid.Width, rigid.Height, greedy.Width, greedy.Height));

        row.Width = 225f; // halfway between the least and the preferred widths
        Host.Step();
        Assert.Equal((150f, 75f), (rigid.Width, greedy.Width));
    }

    [Fact]
    public void A_column_grows_with_the_text_inside_it()
    {
        var bubble = Box(Canvas.Rect, 0f, 0f, 300f, 10f);
        bubble.Object.Add(new VerticalLayout
        {
            Padding = new Padding(20f), Spacing = 5f, ControlsChildWidth = true, ControlsChildHeight = true,
        });
        bubble.Object.Add(new ContentFitter { FitsHeight = true });
        var text = UIFactory.Label(bubble, "short", 24f);
        text.IsWrapped = true;
        Host.Step();
        var oneLine = bubble.Height;
        Assert.Equal(text.PreferredSize.y + 40f, oneLine, 2); // no spacing after the last child

        text.Value = "a text that is much too long for a single line of this small bubble";
        Host.Step();

        Assert.Equal(260f, text.Rect.Width, 2);
        Assert.Equal(oneLine + 2f * text.PreferredHeight(1000f), bubble.Height, 1);
    }

    [Theory]
    [InlineData(3, 0f, 110f, 220f, 0f)]
    [InlineData(0, 0f, 110f, 220f, 330f)] // as many as fit
    public void A_grid_fills_its_rows_from_the_upper_left(int columns, float first, float second, float third, float fourth)
    {
        var grid = Box(Canvas.Rect, 0f, 0f, 450f, 400f);
        grid.Object.Add(new GridLayout { Columns = columns, CellSize = new Vector2(100f, 80f), Spacing = new Vector2(10f, 10f) });
        var cells = Enumerable.Range(0, 4).Select(_ => Box(grid, 0f, 0f, 1f, 1f)).ToArray();

        AssertLeft(grid, (cells[0], first), (cells[1], second), (cells[2], third), (cells[3], fourth));
        Assert.Equal(columns == 3 ? 310f : 400f, TopOf(cells[3]), 3);
    }

    [Fact]
    public void A_child_moved_by_a_tween_stays_where_it_is_until_something_else_changes()
    {
        var row = Box(Canvas.Rect, 0f, 0f, 600f, 100f);
        row.Object.Add<HorizontalLayout>();
        var card = Box(row, 0f, 0f, 50f, 50f);
        Host.Step();

        card.AnchoredPosition += new Vector2(0f, 30f);
        Host.Step();
        Assert.Equal(130f, TopOf(card), 3);

        LayoutQueue.RebuildNow(row);
        Assert.Equal(100f, TopOf(card), 3);
    }

    [Fact]
    public void A_window_is_laid_out_again_under_a_parent_of_another_size()
    {
        var (narrow, wide) = (Box(Canvas.Rect, 0f, 0f, 300f, 100f), Box(Canvas.Rect, 0f, 0f, 700f, 100f));
        var row = Box(narrow, 0f, 0f, 1f, 1f);
        row.Stretch();
        row.Object.Add(new HorizontalLayout { ChildAlignment = Alignment.Right });
        var card = Box(row, 0f, 0f, 50f, 50f);
        AssertLeft(row, (card, 250f));

        row.SetParent(wide, keepsWorldPose: false);

        AssertLeft(row, (card, 650f));
    }

    [Fact]
    public void A_scroll_views_position_can_be_read_and_set_as_a_fraction()
    {
        var list = UIFactory.List(Canvas.Rect, spacing: 0f);
        ((RectTransform)list.Transform).Size = new Vector2(200f, 300f);
        for (var i = 0; i < 10; i++)
            Box(list.Content!, 0f, 0f, 100f, 100f);

        list.VerticalPosition = 0f; // at once, though nothing has been laid out yet
        Assert.Equal(720f, list.Content!.AnchoredPosition.y, 1);

        list.VerticalPosition = 1f;
        Assert.Equal(0f, list.Content.AnchoredPosition.y, 1);
        Assert.Equal(1f, list.VerticalPosition, 3);

        list.Content.AnchoredPosition = new Vector2(0f, -80f); // pulled past the end it springs back
        Host.StepSeconds(1f);
        Assert.Equal(0f, list.Content.AnchoredPosition.y, 0);
    }

    private static float TopOf(RectTransform child) => child.Position.y + child.Rect.maxY;

    private void AssertLeft(RectTransform group, params (RectTransform Child, float Left)[] expected)
    {
        Host.Step();
        foreach (var (child, left) in expected)
            Assert.Equal(left, child.Position.x + child.Rect.minX - group.Position.x - group.Rect.minX, 3);
    }
}
