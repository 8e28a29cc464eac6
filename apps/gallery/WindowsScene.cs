/*
 * Runs the window manager through an endless script over the hangar scene. Build adds the
 * UIManager, registers a build function under each window type and adds a Visitor to the canvas,
 * which then shows and hides the windows by type. Each build function returns a stretched root
 * object with its visible parts and its window component, while the attributes on the classes at
 * the end mark it as a window, popup or widget. The buttons call the same manager as the script.
 */
using System.Collections;
using Vek.Core.Geometry;
using Vek.Core.Registry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.UI;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.Templates;
using Vek.Toolkit.Windows;

namespace Grimtread.Gallery;

/// <summary>Demonstrates the window manager: two sliding windows, a growing popup, and a widget driven by its animator.</summary>
public sealed class WindowsScene : GalleryScene
{
    public override string Name => "windows";

    public override string Summary => "windows, a popup and a widget that open, stack and close";

    public override float ScreenshotSeconds => 3f;

    public override void Build()
    {
        new HangarScene().Build();
        // Must come before the first Show, and before the build functions that read
        // UIManager.Instance to wire their buttons.
        GlobalContext.Instance.Add<UIManager>();
        ObjectTemplates.Register<Garage>(BuildGarage);
        ObjectTemplates.Register<Trophies>(BuildTrophies);
        ObjectTemplates.Register<Question>(BuildQuestion);
        ObjectTemplates.Register<Coins>(BuildCoins);

        var canvas = Canvas.Create("UICanvas");
        UIFactory.Box(canvas.Transform, "backdrop").Object.Add(new BlurredBackdrop()).Rect.Stretch();
        // Comes last, because its routine shows windows whose templates are registered above.
        canvas.Object.Add<Visitor>();
    }

    private static SceneObject BuildGarage()
    {
        var window = Screen<Garage>("Garage", 980, 640);
        var panel = window.Child("panel")!.Transform;
        var words = UIFactory.Label(panel, "Three vehicles wait for a driver.");
        words.Rect.Place(Alignment.Center, 0, 40, 800, 60);
        var open = UIFactory.MainButton(panel, "Trophies");
        open.Rect.Place(Alignment.Bottom, 0, 50, 360, 96);
        open.Clicked += () => UIManager.Instance.Show<Trophies>();
        window.Add<Garage>();
        return window;
    }

    private static SceneObject BuildTrophies()
    {
        var window = Screen<Trophies>("Trophies", 760, 520);
        var back = UIFactory.QuietButton(window.Child("panel")!.Transform, "Back");
        back.Rect.Place(Alignment.Bottom, 0, 50, 260, 80);
        // Binds Hide of the manager that exists now, while the button in BuildGarage looks the
        // manager up at each click.
        back.Clicked += UIManager.Instance.Hide;
        window.Add<Trophies>();
        return window;
    }

    /// <summary>
    /// Builds its own root instead of calling Screen, because the shade has to be added before the
    /// panel to lie behind it.
    /// </summary>
    private static SceneObject BuildQuestion()
    {
        var popup = SceneObject.Create<RectTransform>(nameof(Question));
        Fill(popup);
        var shade = UIFactory.Box(popup.Transform, "background").Object.Add(new Image { Color = Theme.PanelDeep.WithAlpha(0.75f) });
        shade.Rect.Stretch();
        var panel = UIFactory.Panel(popup.Transform, "window");
        panel.Rect.Size = new Vector2(620, 330);
        UIFactory.Title(panel.Transform, "Leave the garage?").Rect.Place(Alignment.Top, 0, -50, 560, 60);
        var yes = UIFactory.MainButton(panel.Transform, "Leave");
        yes.Rect.Place(Alignment.Bottom, 0, 46, 300, 96);
        yes.Clicked += UIManager.Instance.Hide;
        popup.Add<WindowRegularTweenAnimator>();
        popup.Add<Question>();
        return popup;
    }

    private static SceneObject BuildCoins()
    {
        var widget = SceneObject.Create<RectTransform>(nameof(Coins));
        Fill(widget);
        var panel = UIFactory.Panel(widget.Transform, "coins");
        panel.Rect.Place(Alignment.TopRight, -30, -24, 250, 84);
        UIFactory.Icon(panel.Transform, "coin", Color.White).Rect.Place(Alignment.Left, 22, 0, 48, 48);
        UIFactory.Title(panel.Transform, "12480").Rect.Place(Alignment.Right, -24, 0, 140, 60);
        // Both states last 0.3 seconds and feed Lift a share. Show runs from 1 to 0, so the widget
        // drops from 140 above its place; OutBack goes a little past 1 on the way, which makes the
        // share negative and the widget dip below its place before it settles. Hide runs evenly
        // from 0 to 1.
        widget.Add(new Animator
        {
            Plan = new AnimatorGraph()
                .State("Show", 0.3f, static (animator, t) => Lift(animator, 1 - Ease.OutBack(t)))
                .State("Hide", 0.3f, static (animator, t) => Lift(animator, t)),
        });
        widget.Add(new Coins { CoroutineAnimation = false, CustomAnimation = true });
        return widget;
    }

    /// <summary>Offsets the animator's object vertically; at a share of 1 it is off the screen.</summary>
    private static void Lift(Animator animator, float share) => animator.Transform.LocalPosition = new Vector3(0, 140 * share, 0);

    /// <summary>
    /// Makes the root shared by Garage and Trophies: named after the window type, stretched, with a
    /// titled panel of fixed size. The callers find that panel by its name, add their own parts and
    /// then the window component.
    /// </summary>
    private static SceneObject Screen<T>(string title, float width, float height)
    {
        var window = SceneObject.Create<RectTransform>(typeof(T).Name);
        Fill(window);
        var panel = UIFactory.Panel(window.Transform);
        panel.Rect.Size = new Vector2(width, height);
        UIFactory.Title(panel.Transform, title, Theme.Large).Rect.Place(Alignment.Top, 0, -40, width - 80, 70);
        return window;
    }

    private static void Fill(SceneObject window) => ((RectTransform)window.Transform).Stretch();

    /// <summary>Opens and closes the windows on a script, as a player would.</summary>
    private sealed class Visitor : Component
    {
        protected override void OnStarted() => StartRoutine(Visit());

        private static IEnumerator Visit()
        {
            var ui = UIManager.Instance;
            // One round takes 6 seconds: coins and garage at 0, trophies at 1, a Hide at 2, the
            // question at 2.5, a Hide at 4, everything closed at 5. The screenshot at 3 seconds
            // falls in the question's stay.
            while (true)
            {
                ui.Show<Coins>();
                ui.Show<Garage>();
                yield return Wait.Seconds(1);
                ui.Show<Trophies>();
                yield return Wait.Seconds(1);
                ui.Hide();
                yield return Wait.Seconds(0.5f);
                ui.Show<Question>();
                yield return Wait.Seconds(1.5f);
                ui.Hide();
                yield return Wait.Seconds(1);
                ui.HideAllWindow();
                ui.DirectlyHide<Coins>();
                yield return Wait.Seconds(1);
            }
        }
    }

    /// <summary>
    /// The script and buttons call Show without arguments and the contents are fixed when built, so
    /// OnShow has nothing to fill in.
    /// </summary>
    private abstract class Plain : Window
    {
        public override void OnShow(IWindowArgs? args)
        {
        }
    }

    [Window(Window.WindowItemType.Window)]
    private sealed class Garage : Plain;

    [Window(Window.WindowItemType.Window)]
    private sealed class Trophies : Plain;

    [Window(Window.WindowItemType.Popup)]
    private sealed class Question : Plain;

    [Window(Window.WindowItemType.Widget)]
    private sealed class Coins : Plain;
}
