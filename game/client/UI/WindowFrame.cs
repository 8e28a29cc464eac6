using Grimtread.Client.Platform.Audio;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI;

/// <summary>
/// The common frame of a window template. Put the content below <see cref="Body"/>, then return <see cref="Attach"/> from the builder.
/// </summary>
public sealed class WindowFrame
{
    /// <summary>Height that title and close button take at the top of the body.</summary>
    public const float HeaderHeight = 120f;

    private static readonly Color Dimming = Theme.PanelDeep.WithAlpha(0.72f);

    private bool _playsShowSound;

    private WindowFrame(string name, TweenAnimator animator)
    {
        Root = Body = UIKit.Layer(name);
        Root.Object.Add(new CanvasGroup());
        Root.Object.Add(animator);
        BackKey = Root.Object.Add(new BackKeyHandler());
    }

    public RectTransform Root { get; }

    /// <summary>The panel of a dialog, or the whole area of a screen.</summary>
    public RectTransform Body { get; private set; }

    /// <summary>Swallows Escape, or presses <see cref="Close"/> where the frame has one.</summary>
    public BackKeyHandler BackKey { get; }

    /// <summary>The title label; null in an <see cref="Empty"/> frame.</summary>
    public Text Title { get; private set; } = null!;

    /// <summary>The silent close button of a <see cref="Dialog"/> or back button of a <see cref="Screen"/>; the window binds it.</summary>
    public Button Close { get; private set; } = null!;

    /// <summary>The dimmed area around a <see cref="Notice"/> or <see cref="Dialog"/>.</summary>
    public Button Background { get; private set; } = null!;

    /// <summary>A full-screen window that fades in and out and has no content of its own.</summary>
    public static WindowFrame Empty(string name) => new(name, new WindowFadeAnimator());

    /// <summary>A full screen with a back button and a title in its upper left corner.</summary>
    public static WindowFrame Screen(string name, string title)
    {
        var frame = Empty(name);
        UIKit.TopFade(frame.Root, 220f);
        frame.Close = UIKit.IconButton<Button>(frame.Root, "back").At(Alignment.TopLeft, 40f, -34f, 112f, 84f);
        frame.Title = UIKit.Title(frame.Root, title, 56f).Aligned(Alignment.Left).At(Alignment.TopLeft, 184f, -34f, 900f, 84f);
        frame.BackKey.Pressed = frame.Close.Click;
        return frame;
    }

    /// <summary>A titled panel over a dimmed screen that only its own buttons can close.</summary>
    public static WindowFrame Notice(string name, string title, float width, float height)
    {
        var frame = new WindowFrame(name, new WindowRegularTweenAnimator()) { _playsShowSound = true };
        frame.Background = UIKit.Backdrop(frame.Root, Dimming);
        frame.Body = UIFactory.Panel(frame.Root, "window").At(Alignment.Center, 0f, 0f, width, height).Rect;
        UIKit.Decor(frame.Body, "plate").Tinted(Theme.PanelRaised).Filling(3f, 3f, 3f, HeaderHeight - 10f);
        frame.Title = UIKit.Title(frame.Body, title, Theme.Large).Across(Alignment.Top, -22f, 68f, 116f);
        return frame;
    }

    /// <summary>A <see cref="Notice"/> with a close button, which Escape and a click beside the panel press as well.</summary>
    public static WindowFrame Dialog(string name, string title, float width, float height)
    {
        var frame = Notice(name, title, width, height);
        frame.Close = UIKit.IconButton<Button>(frame.Body, "close", 32f).At(Alignment.TopRight, -22f, -22f, 76f, 68f);
        frame.Background.Clicked += frame.Close.Click;
        frame.BackKey.Pressed = frame.Close.Click;
        return frame;
    }

    /// <summary>Makes the close button play its sound and hide the window, for windows that need nothing else on closing.</summary>
    public WindowFrame HidingOnClose()
    {
        Close.Clicked += () =>
        {
            Sounds.CloseClick();
            UIManager.Instance.DirectlyHide(Root.Get<Window>()!);
        };
        return this;
    }

    /// <summary>Makes the back button play its sound and return to the window below in the stack.</summary>
    public WindowFrame GoingBackOnClose()
    {
        Close.Clicked += () =>
        {
            Sounds.CloseClick();
            UIManager.Instance.Hide();
        };
        return this;
    }

    /// <summary>Adds the window's component and returns the finished template object.</summary>
    public SceneObject Attach(Window window)
    {
        window.CoroutineAnimation = false;
        window.PlayShowSound = _playsShowSound;
        return Root.Object.Add(window).Object;
    }
}
