/*
 * Drives UIManager through its window stack, pending queue, animations, hit testing and error
 * messages on a headless host. The constructor puts a fresh manager into the global context and
 * registers templates for four window types; a test may register a type again to give it an
 * animation. Windows note the arguments of each OnShow, and the event observer collects lines such
 * as "Showed Lobby", so tests can compare both with the expected sequence. Time passes only when a
 * test steps the host.
 */
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Registry;
using Vek.Engine.Animation;
using Vek.Engine.Device;
using Vek.Engine.Hosting;
using Vek.Engine.UI;
using Vek.Engine.UI.Pointers;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Testing;
using Vek.Toolkit.Windows;

namespace Vek.Toolkit.Tests.Windows;

public sealed class WindowManagerTests : IDisposable
{
    /// <summary>
    /// Created first and disposed last, so the capture covers the host's whole life.
    /// </summary>
    private readonly LogCapture _log = new();
    private readonly HeadlessHost _host = new();
    private readonly EventObserver<WindowEvent> _events = new();
    private readonly List<string> _received = [];
    /// <summary>
    /// The name matters: the test that renames this canvas gets a "No valid canvas" error.
    /// </summary>
    private readonly Canvas _canvas = Canvas.Create("UICanvas");

    public WindowManagerTests()
    {
        // The context is shared between tests, so it is emptied before the new manager goes in.
        GlobalContext.Instance.Reset();
        GlobalContext.Instance.Add<UIManager>();
        Register<Lobby>(sliding: false);
        Register<Garage>(sliding: false);
        Register<Options>(sliding: false);
        Register<Coins>(sliding: false);
        _events.Subscribe(OnWindow);
    }

    private static UIManager Ui => UIManager.Instance;

    public void Dispose()
    {
        EventDispatcher.Instance.Reset();
        GlobalContext.Instance.Reset();
        _host.Dispose();
        DeviceInfo.Reset();
        _log.Dispose();
    }

    [Fact]
    public void Closing_a_window_returns_to_the_one_below_with_what_it_was_opened_with()
    {
        Ui.Show<Lobby>(new Note("first visit"));
        Ui.Show<Garage>(new Note("tank 7"));
        Assert.False(Ui.IsWindowOpened<Lobby>());

        Ui.Hide();

        Assert.True(Ui.IsWindowOpened<Lobby>());
        Assert.False(Ui.IsWindowOpened<Garage>());
        Assert.True(Ui.GetWindow<Lobby>()!.ReturnedFromStack);
        // OnShow runs again on the return from the stack, with the same arguments as the first
        // time.
        Assert.Equal(["Lobby: first visit", "Lobby: first visit"], Ui.GetWindow<Lobby>()!.Shows);
        // Being covered by Garage and coming back raise no events for Lobby; only the explicit
        // Show and Hide calls do.
        Assert.Equal(["Showed Lobby", "Showed Garage", "Hided Garage"], _received);

        Ui.Hide();
        // The first of these closes Lobby, and the second meets an empty stack and must do
        // nothing.
        Ui.Hide();
        Assert.Equal(0, Ui.StackCount);
    }

    [Fact]
    public void A_popup_stands_in_front_and_leaves_the_window_below_visible()
    {
        Ui.Show<Options>();
        Ui.Show<Lobby>();
        Ui.Show<Coins>();
        Ui.Show<Options>(new Note("sound"));

        Assert.True(Ui.IsWindowOpened<Lobby>() && Ui.IsWindowOpened<Options>() && Ui.IsWindowOpened<Coins>());
        // The last sibling is drawn in front. Options was created before Lobby and Coins, so
        // showing it again has to move it to the end.
        Assert.Equal(_canvas.Transform.ChildCount - 1, Ui.GetWindow<Options>()!.Transform.SiblingIndex);

        // Replaces the arguments of the top window, Options, without showing it. They are used
        // when Garage closes and Options returns.
        Ui.ChangeArgs(new Note("language"));
        Ui.Show<Garage>();
        Ui.Hide();
        Assert.Equal("Options: language", Ui.GetWindow<Options>()!.Shows[^1]);
        Assert.True(Ui.IsWindowOpened<Lobby>()); // the full window below a popup comes back with it

        Ui.HideAllWindow();
        // The widget Coins stays open although the stack is empty, so widgets are neither counted
        // in it nor closed with it.
        Assert.Equal((false, true, 0), (Ui.IsWindowOpened<Lobby>(), Ui.IsWindowOpened<Coins>(), Ui.StackCount));
    }

    [Fact]
    public void A_window_closed_from_below_never_returns()
    {
        Ui.Show<Lobby>();
        Ui.Show<Options>();

        // Takes Lobby out from under the popup. Options remains on top, and closing it must not
        // bring Lobby back.
        Ui.DirectlyHide<Lobby>();
        Assert.True(Ui.LastInStack(Ui.GetWindow<Options>()!));
        Ui.Hide();

        Assert.False(Ui.IsWindowOpened<Lobby>());
        Assert.Equal(["Showed Lobby", "Showed Options", "Hided Lobby", "Hided Options"], _received);
    }

    [Fact]
    public void Waiting_windows_open_in_their_order_with_their_latest_arguments()
    {
        Ui.Show<Lobby>();
        Ui.AddWindowPendingShow<Lobby>();
        Ui.AddWindowPendingShow<Options>(new Note("old"));
        Ui.AddWindowPendingShow<Garage>();
        // Queuing Options again replaces its arguments but keeps its place ahead of Garage.
        Ui.AddWindowPendingShow<Options>(new Note("new"));

        Ui.ShowPendingWindows();
        Ui.ShowPendingWindows();

        // Lobby was already open when its turn came, so it adds no second event.
        Assert.Equal(["Showed Lobby", "Showed Options", "Showed Garage"], _received);
        Assert.Equal(["Options: new"], Ui.GetWindow<Options>()!.Shows);
    }

    [Theory]
    [InlineData("slide")]
    [InlineData("tween")]
    [InlineData("animator")]
    [InlineData("none")]
    public void A_window_opens_and_closes_with_each_kind_of_animation(string kind)
    {
        // Replaces the template from the constructor before Garage is first spawned.
        Register<Garage>(sliding: kind == "slide", garage =>
        {
            if (kind == "tween")
                AddTweens(garage);
            else if (kind == "animator")
                AddAnimator(garage);
        });

        Ui.Show<Garage>();
        var garage = Ui.GetWindow<Garage>()!;
        // Taken before any step, so an animated window is still near its starting pose, while one
        // without animation is already at rest.
        var moving = Pose(garage);
        _host.StepSeconds(0.1f);
        Assert.Equal(kind != "none", Pose(garage) != moving);
        _host.StepSeconds(0.4f);
        var arrived = Pose(garage);
        Assert.Equal((new Vector3(0, 0, 0), 1f), arrived);
        // OnShowAnimated is expected for slides, tweens and plain windows, but not when an
        // Animator sets CustomAnimation.
        Assert.Equal(kind != "animator", garage.HasArrived);

        Ui.Hide();
        // An animated window stays active until its closing animation has run; one without
        // animation is switched off within Hide.
        Assert.Equal(kind == "none", !garage.Object.IsActive);
        _host.StepSeconds(0.1f);
        Assert.Equal(kind != "none", Pose(garage) != arrived);
        _host.StepSeconds(0.5f);
        Assert.False(garage.Object.IsActive);
    }

    [Theory]
    [InlineData("slide")]
    [InlineData("tween")]
    [InlineData("animator")]
    public void A_window_reopened_while_closing_stays_open(string kind)
    {
        Register<Lobby>(sliding: kind == "slide", lobby =>
        {
            if (kind == "tween")
                AddTweens(lobby);
            else if (kind == "animator")
                AddAnimator(lobby);
        });
        Ui.Show<Lobby>();
        _host.StepSeconds(1);

        Ui.Show<Garage>();
        _host.StepSeconds(0.1f);
        // Showing Garage started to close Lobby, and this reopens it 0.1 seconds into that. The
        // long wait afterwards would reveal a leftover closing animation that still moved or
        // switched off the window.
        Ui.Hide();
        _host.StepSeconds(1);

        Assert.True(Ui.IsWindowOpened<Lobby>());
        Assert.Equal((new Vector3(0, 0, 0), 1f), Pose(Ui.GetWindow<Lobby>()!));
    }

    [Fact]
    public void A_closing_window_catches_no_second_click()
    {
        var centre = new Vector2(DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight) / 2f;
        Register<Options>(sliding: true, options =>
        {
            options.Add<CanvasGroup>();
            // The image fills the window, so the centre of the screen hits it once the slide has
            // ended.
            options.Add<Image>().Rect.Stretch();
        });
        Ui.Show<Options>();
        _host.StepSeconds(1);
        Assert.NotNull(HitTest.At(centre));

        Ui.Hide();
        // No step runs between Hide and this check, so the window must stop taking hits at once,
        // not when its slide ends.
        Assert.Null(HitTest.At(centre));
        Ui.Show<Options>();
        _host.StepSeconds(1);
        Assert.NotNull(HitTest.At(centre));
    }

    [Fact]
    public void A_slide_follows_the_fixed_steps_and_ends_in_place()
    {
        Register<Garage>(sliding: true);
        Ui.Show<Garage>();
        var places = new List<float> { Ui.GetWindow<Garage>()!.Transform.LocalPosition.y };
        for (var i = 0; i < 13; i++)
        {
            _host.Step();
            places.Add(Ui.GetWindow<Garage>()!.Transform.LocalPosition.y);
        }

        // The first place is read before any step and already includes one: 1000 * (1 - 0.02 /
        // 0.24) = 916.7. The next is 833.3, and the twelfth reaches 0.
        for (var i = 0; i < 12; i++)
            Assert.Equal(1000 * (1 - (i + 1) * 0.02f / 0.24f), places[i], 1);

        Assert.Equal(0, places[^1]);
    }

    [Fact]
    public void Missing_templates_attributes_and_canvases_are_named_in_the_log()
    {
        Ui.Show<Unregistered>();
        // Unmarked has no template either, but the missing attribute is the problem that gets
        // named.
        Ui.Show<Unmarked>();
        _canvas.Object.Name = "battle labels";
        Ui.Show<Lobby>();
        Ui.GetWindow<Garage>();

        Assert.Equal(
        [
            $"[Error] no window of type = {typeof(Unregistered).FullName} in ui asset registry, add it yo the ui_asset_registry file",
            "[Error] prefab for UI with type Unregistered not found",
            $"[Error] Window {typeof(Unmarked).FullName} has no WindowAttribute",
            "[Error] prefab for UI with type Unmarked not found",
            "[Error] No valid canvas",
            $"[Error] GetWindow Error window not spawned: {typeof(Garage).FullName}",
        ], _log.Errors);
        Assert.True(Ui.IsWindowOpened<Lobby>()); // on the canvas that there is
    }

    [Fact]
    public void Destroyed_windows_are_recreated()
    {
        Ui.Preload<Lobby>();
        Assert.False(Ui.IsWindowOpened<Lobby>());
        Ui.Show<Lobby>();
        var first = Ui.GetWindow<Lobby>();

        Ui.DestroyAllWindows();
        // Destruction takes effect with the frame, so the host must step before the window counts
        // as gone.
        _host.Step();
        Assert.False(Ui.IsWindowSpawned<Lobby>());
        Ui.Show<Lobby>();

        Assert.NotSame(first, Ui.GetWindow<Lobby>());
        // The destroyed window must leave no entry behind; otherwise the count would be 2.
        Assert.Equal(1, Ui.StackCount);
    }

    [Theory]
    [InlineData(2400, 1080, 1)]
    [InlineData(1024, 768, 0.75f)]
    public void The_aspect_ratio_classifies_narrow_screens(int width, int height, float ratio)
    {
        (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight) = (width, height);
        // 1024 / 768 is 1.333, which is 0.75 of 16:9. 2400 / 1080 is 2.22, wider than that, and
        // the result stays at 1.
        Assert.Equal(ratio, Ui.GetRelativeScalerScaleRatio(), 4);
    }

    /// <summary>
    /// Registers a factory that builds the window's object. The add callback runs before the window
    /// component is attached, because CustomAnimation is set from whether an Animator is already
    /// there.
    /// </summary>
    private static void Register<T>(bool sliding, Action<SceneObject>? add = null)
        where T : TestWindow, new() => ObjectTemplates.Register<T>(() =>
    {
        var window = SceneObject.Create<RectTransform>(typeof(T).Name);
        add?.Invoke(window);
        window.Add(new T { CoroutineAnimation = sliding, CustomAnimation = window.Get<Animator>() != null });
        return window;
    });

    private static void AddTweens(SceneObject window)
    {
        // The children are made before the tween animator is added. Pose reads the scale of
        // window_panel when that child exists.
        new SceneObject("Background", window.Transform).Add<Image>();
        _ = new SceneObject("window_panel", window.Transform);
        window.Add<WindowRegularTweenAnimator>();
    }

    /// <summary>
    /// Show scales the window up with t and Hide scales it down again. Each lasts 0.3, so the waits
    /// in the tests outlast them.
    /// </summary>
    private static void AddAnimator(SceneObject window) => window.Add(new Animator
    {
        Plan = new AnimatorGraph()
            .State("Show", 0.3f, static (animator, t) => animator.Transform.LocalScale = Vector3.One * t)
            .State("Hide", 0.3f, static (animator, t) => animator.Transform.LocalScale = Vector3.One * (1 - t)),
    });

    /// <summary>Returns the animated values: the window's position, and its own scale or its panel's.</summary>
    private static (Vector3 Place, float Size) Pose(TestWindow window) =>
        (window.Transform.LocalPosition, (window.Object.Child("window_panel")?.Transform ?? window.Transform).LocalScale.x);

    private void OnWindow(WindowEvent e) => _received.Add($"{e.EventActionType} {e.Window.GetType().Name}");

    private sealed record Note(string Text) : IWindowArgs;

    private abstract class TestWindow : Window
    {
        public List<string> Shows { get; } = [];

        public bool HasArrived { get; private set; }

        /// <summary>
        /// Without a Note the text after the colon is empty, but the call is still recorded.
        /// </summary>
        public override void OnShow(IWindowArgs? args) => Shows.Add($"{GetType().Name}: {(args as Note)?.Text}");

        protected override void OnShowAnimated() => HasArrived = true;
    }

    [Window(Window.WindowItemType.Window)]
    private sealed class Lobby : TestWindow;

    [Window(Window.WindowItemType.Window)]
    private sealed class Garage : TestWindow;

    [Window(Window.WindowItemType.Popup)]
    private sealed class Options : TestWindow;

    [Window(Window.WindowItemType.Widget)]
    private sealed class Coins : TestWindow;

    /// <summary>
    /// Carries the attribute but is never registered, so that only the template lookup fails.
    /// </summary>
    [Window(Window.WindowItemType.Window)]
    private sealed class Unregistered : TestWindow;

    private sealed class Unmarked : TestWindow;
}
