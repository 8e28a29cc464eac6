using Vek.Core.Geometry;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Pointers;
using Vek.Testing;

namespace Vek.Engine.Tests.UI;

public sealed class PointerTests : UIFixture
{
    private readonly List<string> _notifications = [];

    [Fact]
    public void The_front_element_gets_the_tap_and_an_unhandled_tap_bubbles_to_its_parent()
    {
        var back = Button(Canvas.Rect, 100f, 100f, "back");
        var front = Button(Canvas.Rect, 200f, 100f, "front"); // covers the right half of the first one
        Box(front.Transform, 0f, 0f, 200f, 100f).Object.Add<Image>(); // an icon, say

        Tap(150f, 150f);
        Tap(250f, 150f);
        front.Object.SetActive(false);
        Host.StepSeconds(0.5f);
        Tap(250f, 150f);
        Tap(900f, 900f);

        Assert.Equal(["back", "front", "back"], _notifications);
        Assert.Equal(back.Object, HitTest.At(new Vector2(250f, 150f)));
    }

    [Fact]
    public void The_second_half_of_a_double_click_hits_nothing_that_the_first_has_uncovered()
    {
        Button(Canvas.Rect, 100f, 100f, "below");
        var close = Button(Canvas.Rect, 100f, 100f, "close");
        close.Clicked += () => close.Object.SetActive(false);

        Tap(150f, 150f);
        Tap(152f, 150f);
        Assert.Equal(["close"], _notifications);

        Tap(150f, 150f); // a player in a hurry clicks on
        Assert.Equal(["close", "below"], _notifications);
    }

    [Fact]
    public void A_tap_needs_down_and_up_on_the_same_element()
    {
        Button(Canvas.Rect, 100f, 100f, "first");
        Button(Canvas.Rect, 400f, 100f, "second");

        Press(150f, 150f);
        Move(450f, 150f);
        Lift();

        Assert.Empty(_notifications);
    }

    [Fact]
    public void Dragging_a_list_scrolls_it_without_a_click_while_a_shaky_tap_still_clicks()
    {
        var list = UIFactory.List(Canvas.Rect);
        ((RectTransform)list.Transform).Place(Alignment.BottomLeft, 0f, 0f, 400f, 300f);
        for (var i = 0; i < 10; i++)
            Button(list.Content!, 0f, 0f, $"card {i}");

        Host.Step();
        Press(200f, 200f);
        Move(200f, 206f);
        Lift();
        Assert.Equal(["card 0"], _notifications);

        Press(200f, 200f);
        Move(200f, 260f);
        Move(200f, 280f);
        Lift();

        Assert.Equal(["card 0"], _notifications);
        Assert.InRange(list.Content!.AnchoredPosition.y, 15f, 90f);
    }

    [Fact]
    public void A_drag_goes_to_the_element_where_it_began_wherever_the_finger_is()
    {
        var handle = Box(Canvas.Rect, 100f, 100f, 50f, 50f).Object;
        handle.Add<Image>();
        handle.Add(new Listener { Told = _notifications });

        Press(120f, 120f);
        Move(125f, 120f); // less than a shaky finger
        Move(300f, 400f);
        Move(310f, 400f);
        Lift();

        Assert.Equal(["down", "drag begins", "drag (175, 280)", "drag (10, 0)", "up", "drag ends"], _notifications);
    }

    [Fact]
    public void A_cancelled_touch_releases_the_button_without_a_click()
    {
        var button = Button(Canvas.Rect, 100f, 100f, "button");
        Press(150f, 150f);
        Assert.True(button.IsPressed);

        Touches.Cancel(7);
        Host.Step();

        Assert.False(button.IsPressed);
        Assert.Empty(_notifications);
    }

    [Fact]
    public void Two_fingers_press_two_buttons_at_once()
    {
        var left = Button(Canvas.Rect, 100f, 100f, "left");
        var right = Button(Canvas.Rect, 600f, 100f, "right");
        Touches.Press(1, new Vector2(150f, 150f));
        Touches.Press(2, new Vector2(650f, 150f));
        Host.Step();
        Assert.True(left.IsPressed && right.IsPressed);

        Touches.Release(2);
        Host.Step();

        Assert.True(left.IsPressed);
        Assert.Equal(["right"], _notifications);
    }

    [Fact]
    public void Transparent_graphics_catch_the_pointer_unless_that_is_turned_off()
    {
        Button(Canvas.Rect, 100f, 100f, "button");
        var shade = Box(Canvas.Rect, 0f, 0f, 1920f, 1080f).Object.Add(new Image { Alpha = 0f });
        Tap(150f, 150f);
        Assert.Empty(_notifications);

        shade.CatchesPointer = false;
        Tap(150f, 150f);
        Assert.Equal(["button"], _notifications);

        var group = shade.Object.Add(new CanvasGroup { CatchesPointer = false });
        shade.CatchesPointer = true;
        Tap(150f, 150f);
        Assert.Equal(["button", "button"], _notifications);
        Assert.True(group.IsOn);
    }

    [Fact]
    public void The_hole_in_a_shade_lets_taps_through()
    {
        Button(Canvas.Rect, 100f, 100f, "shown");
        Button(Canvas.Rect, 600f, 100f, "shaded");
        var shade = Box(Canvas.Rect, 0f, 0f, 1920f, 1080f);
        shade.Object.Add(new Shade { Hole = Box(shade, 90f, 90f, 220f, 120f) });

        Tap(150f, 150f);
        Tap(650f, 150f);

        Assert.Equal(["shown"], _notifications);
    }

    [Fact]
    public void A_disabled_button_gets_pointer_events_but_no_click_and_a_canvas_group_can_be_disabled()
    {
        var button = Button(Canvas.Rect, 100f, 100f, "button");
        button.IsInteractable = false;
        Tap(150f, 150f);
        Assert.Empty(_notifications);

        button.Click(); // code may still press it
        Assert.Equal(["button"], _notifications);

        button.IsInteractable = true;
        var part = button.Object.Add<Canvas>();
        part.IsEnabled = false;
        Tap(150f, 150f);
        Assert.Equal(["button"], _notifications);
    }

    [Fact]
    public void A_throwing_handler_does_not_block_the_other_handlers()
    {
        var button = Button(Canvas.Rect, 100f, 100f, "button");
        button.Object.Add<Breaking>();
        using var log = new LogCapture();

        Tap(150f, 150f);
        Tap(150f, 150f);

        Assert.Equal(["button", "button"], _notifications);
        Assert.All(log.Errors, line => Assert.Contains(nameof(Breaking), line));
    }

    [Fact]
    public void The_headless_player_taps_only_what_a_real_player_could()
    {
        var window = Canvas.Object.Add(new Window { Play = Button(Canvas.Rect, 100f, 100f, "play") });
        Host.Tap(window.Part<Button>("_play"));
        Assert.Equal(["play"], _notifications);

        Box(Canvas.Rect, 0f, 0f, 1920f, 1080f, "curtain").Object.Add<Image>();
        Assert.Contains("curtain", Assert.Throws<InvalidOperationException>(() => Host.Tap(window.Play)).Message);
        window.Play.Object.SetActive(false);
        Assert.Throws<InvalidOperationException>(() => Host.Tap(window.Play));
    }

    private Button Button(Transform parent, float x, float y, string name)
    {
        var box = Box(parent, x, y, 200f, 100f, name);
        box.Object.Add<Image>();
        var button = box.Object.Add<Button>();
        button.Clicked += () => _notifications.Add(name);
        return button;
    }

    private sealed class Window : Component
    {
        private Button _play = null!;

        public Button Play
        {
            get => _play;
            set => _play = value;
        }
    }

    private sealed class Listener : Component, IPointerDown, IPointerUp, IDragBegin, IDrag, IDragEnd
    {
        public required List<string> Told { get; init; }

        public void OnPointerDown(PointerEvent pointer) => Told.Add("down");

        public void OnPointerUp(PointerEvent pointer) => Told.Add("up");

        public void OnDragBegin(PointerEvent pointer) => Told.Add("drag begins");

        public void OnDrag(PointerEvent pointer) => Told.Add($"drag ({pointer.Delta.x}, {pointer.Delta.y})");

        public void OnDragEnd(PointerEvent pointer) => Told.Add("drag ends");
    }

    private sealed class Breaking : Component, IPointerClick
    {
        public void OnPointerClick(PointerEvent pointer) => throw new InvalidOperationException("broken");
    }
}
