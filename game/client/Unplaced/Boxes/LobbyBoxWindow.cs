/*
 * Feeds rewards one at a time to a BoxWidget. OnShow turns either argument type into a queue and
 * calls RestartWindow, which takes one reward, builds a box for it and hands itself over as the
 * box's completion callback. Dismissing a summary thus leads back to RestartWindow until the queue
 * is empty.
 */
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.UI;
using Grimtread.Model.Rewards;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Boxes;

/// <summary>Opens one reward box, or a queue of them, and closes after the last.</summary>
[Window(WindowItemType.Window)]
public sealed class LobbyBoxWindow : Window
{
    private LobbyMultiBoxWindowArgument? _multiBoxArgument;

    /// <summary>The box on screen, or null.</summary>
    public BoxWidget? BoxWidget { get; private set; }

    public override bool IsCloseAvailable => false;

    public static SceneObject Build()
    {
        var frame = WindowFrame.Empty("box opening");
        UIKit.Decor(frame.Root, "halo").Tinted(Theme.Legendary.WithAlpha(0.45f)).At(Alignment.Center, 0f, 0f, 1500f, 1100f);
        return frame.Attach(new LobbyBoxWindow());
    }

    public override void OnShow(IWindowArgs? args)
    {
        // A single reward becomes a queue of one, so RestartWindow has one path to follow. An
        // argument of another type fails the cast.
        _multiBoxArgument = args is LobbyBoxWindowArgument single
            ? new LobbyMultiBoxWindowArgument(new Queue<Reward>([single.Reward]), single.OnComplete)
            : (LobbyMultiBoxWindowArgument)args!;
        LobbyBlurWidget.Show();
        Transform.SetAsLastSibling();
        RestartWindow();
    }

    public override void OnHide()
    {
        LobbyBlurWidget.Hide();
        _multiBoxArgument = null;
        BoxWidget?.Object.Destroy();
    }

    /// <summary>Shows the next box of the queue, or closes the window and notifies the caller.</summary>
    public void RestartWindow()
    {
        if (_multiBoxArgument is not { } queue)
            return;

        BoxWidget?.Object.Destroy();
        // GetNext removes the reward from the queue the caller passed in, so that queue is empty
        // at the end.
        if (queue.GetNext() is { } reward)
        {
            BoxWidget = ObjectTemplates.Create<BoxWidget>(Transform)!;
            BoxWidget.Setup(reward, RestartWindow, onShowFinal: null);
            return;
        }

        UIManager.Instance.Hide();
        // The local variable keeps the argument reachable here even though OnHide clears the
        // field.
        queue.OnComplete?.Invoke();
    }
}
