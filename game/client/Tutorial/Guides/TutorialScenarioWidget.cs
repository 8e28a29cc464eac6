using Vek.Engine.Objects;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Tutorial.Lobby;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.UI.Effects;
using Vek.Core.Events;
using Vek.Engine.Hosting;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Guides;

/// <param name="Delay">Seconds before the script starts.</param>
public sealed record TutorialScenarioWidgetArgs(float Delay) : IWindowArgs;

/// <summary>
/// Runs a script that shades the screen, points at one control after another and waits for a tap anywhere. Closing the widget cancels
/// the script and removes its shade and dialog.
/// </summary>
public abstract class TutorialScenarioWidget : Window
{
    private readonly EventObserver<WindowEvent> _windowObserver = new();
    private CancellationTokenSource? _script;
    private RectTransform? _target;
    private ImageHighlightBehaviour? _highlight;
    private bool _isScreenClicked;

    /// <summary>The full-screen button that catches every tap.</summary>
    public Button Screen { get; init; } = null!;

    public TutorialFinger Finger { get; init; } = null!;

    protected TutorialShadingWidget Shading { get; private set; } = null!;

    public static T Create<T>() where T : TutorialScenarioWidget, new()
    {
        var root = UIKit.Layer(typeof(T).Name);
        root.Object.Add(new BackKeyHandler());
        var screen = UIKit.Blocker(root).Object.Add(new Button { PressedScale = 1f });
        return root.Object.Add(new T { Screen = screen, Finger = TutorialFinger.Create(root).Hidden(), CoroutineAnimation = false });
    }

    /// <summary>Decides, each time the main screen is shown, which tutorial script runs and which controls stay hidden.</summary>
    public static void Resume(float delay)
    {
        var main = UIManager.Instance.GetWindow<LobbyMainInterface>()!;
        main.HideTrophyRoadWidget();
        main.HideUpgradeButton();
        if (TutorialGoBattleWidget.IsCanShow())
        {
            TutorialGoBattleWidget.Show(delay);
        }
        else if (TutorialLobbyWidget.IsCompleted())
        {
            main.ShowTrophyRoadWidget();
            main.ShowUpgradeButton();
        }
        else if (TutorialLobbyWidget.IsCanShow())
        {
            TutorialLobbyWidget.Show(delay);
        }
    }

    public static void Stop()
    {
        TutorialGoBattleWidget.Hide();
        TutorialLobbyWidget.Hide();
    }

    public override void OnShow(IWindowArgs? args)
    {
        _script?.Cancel();
        CatchInput(true);
        UIManager.Instance.Show<TutorialShadingWidget>();
        UIManager.Instance.Preload<TutorialDialogWidget>();
        Shading = UIManager.Instance.GetWindow<TutorialShadingWidget>()!;
        ReOrder();
        _script = new CancellationTokenSource();
        _windowObserver.Subscribe(OnWindowEvent);
        Handle((args as TutorialScenarioWidgetArgs)?.Delay ?? 0f, _script.Token).Forget();
    }

    public override void OnHide()
    {
        if (_script == null)
            return;
        StopFollowTarget();
        TutorialDialogWidget.Hide(0f);
        UIManager.Instance.DirectlyHide<TutorialShadingWidget>();
    }

    /// <summary>Draws the shade, the dialog and this widget in front, in this order.</summary>
    public void ReOrder()
    {
        Shading.Transform.SetAsLastSibling();
        TutorialWindows.Find<TutorialDialogWidget>()?.Transform.SetAsLastSibling();
        Transform.SetAsLastSibling();
    }

    public void MakeShadedBackground()
    {
        ReOrder();
        Shading.MakeShadedBackground();
    }

    public void EnableShadingMask(Button targetButton) => Shading.SetTarget(targetButton.Rect);

    public void StartFollowButton(Button targetButton)
    {
        StartFollowTarget(targetButton.Rect);
        _highlight = targetButton.Get<ImageHighlightBehaviour>();
        _highlight?.Play();
    }

    public void StopFollowTarget()
    {
        if (_highlight.Exists())
            _highlight.Reset();
        (_target, _highlight) = (null, null);
        Finger.Object.SetActive(false);
        if (Shading.Exists())
            Shading.Reset(animation: true);
    }

    protected abstract Task Handle(float delay, CancellationToken cancellation);

    /// <summary>Sets whether taps and Escape end here or reach the windows below.</summary>
    protected void CatchInput(bool isCaught)
    {
        Screen.Object.SetActive(isCaught);
        Get<BackKeyHandler>()!.IsEnabled = isCaught;
    }

    protected void StartFollowTarget(RectTransform target)
    {
        ReOrder();
        Shading.SetTarget(target);
        _target = target;
        Finger.Object.SetActive(true);
    }

    protected Task WaitForTap(CancellationToken cancellation, float timeoutSeconds = float.PositiveInfinity)
    {
        _isScreenClicked = false;
        var end = FrameTime.Elapsed + timeoutSeconds;
        return Step.Until(() => _isScreenClicked || FrameTime.Elapsed >= end, cancellation);
    }

    protected override void OnCreated() => Screen.Clicked += () => _isScreenClicked = true;

    protected override void OnLateUpdate()
    {
        if (_target.Exists())
            Finger.PointAt(_target);
    }

    protected override void OnDisabled()
    {
        _script?.Cancel();
        _script = null;
        _windowObserver.Unsubscribe();
    }

    // The script would draw its tap catcher over the only button that leads on.
    private void OnWindowEvent(WindowEvent e)
    {
        if (e is { EventActionType: WindowEvent.ActionType.Showed, Window: DisconnectedWindow })
            UIManager.Instance.DirectlyHide(this);
    }
}
