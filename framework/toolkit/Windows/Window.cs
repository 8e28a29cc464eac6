using System.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Vek.Toolkit.Windows;

/// <summary>
/// A screen, popup or widget that is managed by the <see cref="UIManager"/>. It appears and disappears with a slide, a
/// <see cref="TweenAnimator"/>, the "Show" and "Hide" states of an <see cref="Animator"/>, or instantly.
/// </summary>
public abstract class Window : BaseWindow
{
    /// <summary>Seconds after which a showing or closing window counts as shown or closed.</summary>
    public const float CompletedStateTimeout = 0.3f;

    private const float SlideSeconds = 0.24f;
    private const float SlideDistance = 1000f;

    private static readonly int ShowAnimation = Animator.HashOf("Show");
    private static readonly int HideAnimation = Animator.HashOf("Hide");

    private Routine? _showHideCoroutine;
    private TweenAnimator? _tweenAnimator;
    private Animator? _animator;
    private State _currentState;
    private float _completedStateTimer;
    private int _animationId;

    public enum WindowItemType
    {
        /// <summary>A stacked window that hides the previous one.</summary>
        Window = 0,

        /// <summary>A stacked window that leaves the previous one visible.</summary>
        Popup = 1,

        /// <summary>Shown and hidden independently of the stack.</summary>
        Widget = 2,
    }

    public enum State
    {
        Closed = 0,
        Closing = 1,
        Shown = 2,
        Showing = 3,
    }

    /// <summary>Plays the window opening sound. Set by the audio system.</summary>
    public static Action? ShowSound { get; set; }

    public WindowItemType ItemType { get; internal set; }

    /// <summary>Whether <see cref="ShowSound"/> plays each time the window is shown.</summary>
    public bool PlayShowSound { get; set; }

    /// <summary>Whether the window slides in from the top and out to the bottom.</summary>
    public bool CoroutineAnimation { get; set; } = true;

    /// <summary>Whether to play the animator's "Show" and "Hide" states. Applies only if <see cref="CoroutineAnimation"/> is off.</summary>
    public bool CustomAnimation { get; set; }

    /// <summary>The arguments that the window was last shown with.</summary>
    public IWindowArgs? CurrentArgument { get; private set; }

    /// <summary>True if the window was last shown because the one above it was closed.</summary>
    public bool ReturnedFromStack { get; private set; }

    /// <summary>Override to return false while the player must not close this window.</summary>
    public virtual bool IsCloseAvailable => true;

    public void ShowWindow(IWindowArgs? args, bool fromStack)
    {
        _animator = Get<Animator>();
        _tweenAnimator = Get<TweenAnimator>();
        Show();
        ReturnedFromStack = fromStack;
        CurrentArgument = args;
        OnShow(args);
    }

    public void HideWindow()
    {
        OnHide();
        Hide();
    }

    /// <summary>Hides the window immediately, without animation or callbacks.</summary>
    public void DirectlyHide()
    {
        Object.SetActive(false);
        _currentState = State.Closed;
    }

    public bool IsShowing() => this.Exists() && Object.IsActiveInHierarchy && _currentState is State.Shown or State.Showing;

    /// <summary>Restarts the show animation, regardless of the current state.</summary>
    public void Show()
    {
        var animationId = ++_animationId;
        _currentState = State.Closed;
        if (PlayShowSound)
            ShowSound?.Invoke();

        Object.SetActive(true);
        CatchPointer(true);
        _currentState = State.Showing;
        _completedStateTimer = CompletedStateTimeout;
        if (_tweenAnimator != null)
            AppearByTween(_tweenAnimator, animationId).Forget();
        else if (CoroutineAnimation)
            StartSlide(SlideDistance, 0, OnShowAnimated);
        else if (CustomAnimation)
            _animator?.Play(ShowAnimation);
        else
            OnShowAnimated();
    }

    /// <summary>Starts the hide animation, unless the window is already closed or closing.</summary>
    public void Hide()
    {
        if (_currentState is State.Closed or State.Closing)
            return;

        var animationId = ++_animationId;
        CatchPointer(false); // or a double click would press a button twice
        _currentState = State.Closing;
        _completedStateTimer = CompletedStateTimeout;
        if (_tweenAnimator != null)
        {
            DisappearAfter(_tweenAnimator.Hide(), animationId).Forget();
        }
        else if (CoroutineAnimation)
        {
            StartSlide(0, -SlideDistance, OnHideAnimated);
        }
        else if (CustomAnimation && _animator != null)
        {
            _animator.Play(HideAnimation);
            DisappearAfter(Step.Seconds(_animator.CurrentLength), animationId).Forget();
        }
        else
        {
            OnHideAnimated();
        }
    }

    /// <summary>Called when the show animation has finished, except with <see cref="CustomAnimation"/>.</summary>
    protected virtual void OnShowAnimated()
    {
    }

    /// <summary>Called when the hide animation has finished.</summary>
    protected virtual void OnHideAnimated() => DirectlyHide();

    protected override void OnFixedStep()
    {
        _completedStateTimer -= FrameTime.FixedDelta;
        if (_completedStateTimer >= 0)
            return;

        _currentState = _currentState switch
        {
            State.Showing => State.Shown,
            State.Closing => State.Closed,
            _ => _currentState,
        };
    }

    protected override void OnDestroyed()
    {
        if (Object.IsActive)
            OnHide();
    }

    private void CatchPointer(bool isCaught)
    {
        if (Get<CanvasGroup>() is { } group)
            group.CatchesPointer = isCaught;
    }

    private async Task AppearByTween(TweenAnimator animator, int animationId)
    {
        await animator.Show();
        if (!IsCurrentAnimation(animationId))
            return;

        _currentState = State.Shown;
        OnShowAnimated();
    }

    private async Task DisappearAfter(Task animation, int animationId)
    {
        await animation;
        if (IsCurrentAnimation(animationId))
            OnHideAnimated();
    }

    // Show and Hide can interrupt each other, and the interrupted animation must then not complete.
    private bool IsCurrentAnimation(int animationId) => animationId == _animationId && this.Exists();

    private void StartSlide(float from, float to, Action end)
    {
        _showHideCoroutine?.Stop();
        if (Object.IsActiveInHierarchy)
            _showHideCoroutine = StartRoutine(Slide(from, to, end));
    }

    private IEnumerator Slide(float from, float to, Action end)
    {
        var step = FrameTime.FixedDelta;
        var t = 0f;
        do
        {
            t += step;
            Transform.LocalPosition = new Vector3(0, from + (to - from) * Math.Clamp(t / SlideSeconds, 0, 1), 0);
            yield return Wait.FixedStep;
        }
        while (t <= SlideSeconds);

        Transform.LocalPosition = new Vector3(0, to, 0);
        end();
    }
}
