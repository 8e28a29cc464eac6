using System.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Routines;

namespace Vek.Toolkit.Windows;

/// <summary>
/// A screen, popup or widget. It comes and goes with a slide, with the tweens of a <see cref="TweenAnimator"/> beside it, with the
/// states "Show" and "Hide" of an <see cref="Animator"/> beside it, or at once. Opened and closed by the <see cref="UIManager"/>.
/// </summary>
public abstract class Window : BaseWindow
{
    /// <summary>Seconds until a window that comes or goes counts as shown or closed.</summary>
    public const float CompletedStateTimeout = 0.3f;

    private const float SlideSeconds = 0.24f;
    private const float SlideWay = 1000f;

    private static readonly int ShowAnimation = Animator.HashOf("Show");
    private static readonly int HideAnimation = Animator.HashOf("Hide");

    private Routine? _showHideCoroutine;
    private TweenAnimator? _tweenAnimator;
    private Animator? _animator;
    private State _currentState;
    private float _completedStateTimer;
    private int _turn;

    public enum WindowItemType
    {
        /// <summary>Stacked; hides the window before it.</summary>
        Window = 0,

        /// <summary>Stacked, over a window that stays visible.</summary>
        Popup = 1,

        /// <summary>Comes and goes on its own.</summary>
        Widget = 2,
    }

    public enum State
    {
        Closed = 0,
        Closing = 1,
        Shown = 2,
        Showing = 3,
    }

    /// <summary>Plays the sound of a popup that opens; set by whoever owns the sounds.</summary>
    public static Action? ShowSound { get; set; }

    public WindowItemType ItemType { get; internal set; }

    /// <summary>Set in the template: each show is heard.</summary>
    public bool PlayShowSound { get; set; }

    /// <summary>Set in the template: slides in from above and out below.</summary>
    public bool CoroutineAnimation { get; set; } = true;

    /// <summary>Set in the template, without the slide: the animator's states "Show" and "Hide".</summary>
    public bool CustomAnimation { get; set; }

    /// <summary>What the latest show was called with.</summary>
    public IWindowArgs? CurrentArgument { get; private set; }

    /// <summary>The latest show was a return from the window above.</summary>
    public bool ReturnedFromStack { get; private set; }

    /// <summary>False keeps the player from leaving this window for now.</summary>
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

    /// <summary>Gone at once; no hook is called.</summary>
    public void DirectlyHide()
    {
        Object.SetActive(false);
        _currentState = State.Closed;
    }

    public bool IsShowing() => this.Exists() && Object.IsActiveInHierarchy && _currentState is State.Shown or State.Showing;

    /// <summary>Begins the appearance anew, whatever the window was doing.</summary>
    public void Show()
    {
        var turn = ++_turn;
        _currentState = State.Closed;
        if (PlayShowSound)
            ShowSound?.Invoke();

        Object.SetActive(true);
        _currentState = State.Showing;
        _completedStateTimer = CompletedStateTimeout;
        if (_tweenAnimator != null)
            AppearByTween(_tweenAnimator, turn).Forget();
        else if (CoroutineAnimation)
            StartSlide(SlideWay, 0, OnShowAnimated);
        else if (CustomAnimation)
            _animator?.Play(ShowAnimation);
        else
            OnShowAnimated();
    }

    /// <summary>Begins the disappearance; nothing when the window is closed or closing.</summary>
    public void Hide()
    {
        if (_currentState is State.Closed or State.Closing)
            return;

        var turn = ++_turn;
        _currentState = State.Closing;
        _completedStateTimer = CompletedStateTimeout;
        if (_tweenAnimator != null)
        {
            DisappearAfter(_tweenAnimator.Hide(), turn).Forget();
        }
        else if (CoroutineAnimation)
        {
            StartSlide(0, -SlideWay, OnHideAnimated);
        }
        else if (CustomAnimation && _animator != null)
        {
            _animator.Play(HideAnimation);
            DisappearAfter(Step.Seconds(_animator.CurrentLength), turn).Forget();
        }
        else
        {
            OnHideAnimated();
        }
    }

    /// <summary>The appearance is complete. Not called by an animator's state "Show".</summary>
    protected virtual void OnShowAnimated()
    {
    }

    /// <summary>The disappearance is complete.</summary>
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

    private async Task AppearByTween(TweenAnimator animator, int turn)
    {
        await animator.Show();
        if (!IsStill(turn))
            return;

        _currentState = State.Shown;
        OnShowAnimated();
    }

    private async Task DisappearAfter(Task animation, int turn)
    {
        await animation;
        if (IsStill(turn))
            OnHideAnimated();
    }

    // A window may be shown again while it is still on its way out, and the other way round: the older animation has no say then.
    private bool IsStill(int turn) => turn == _turn && this.Exists();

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
