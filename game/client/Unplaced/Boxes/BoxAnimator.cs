/*
 * Plays a box's idle rattle and its opening through a small animator graph. Create builds the box,
 * Setup hands over the callbacks, and Idle and Open set the graph's trigger and flag. During the
 * opening the graph calls OnGlow and then OnOpen, which pass the moment on to the owner.
 */
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Boxes;

/// <summary>The closed box of the opening screen, which rattles while it waits and swells before it bursts.</summary>
public sealed class BoxAnimator : Component
{
    private const string OpenFlag = "Open";
    private const string IdleTrigger = "IdleTrigger";

    /// <summary>
    /// One graph serves all boxes, so its callbacks are static and find their box through the
    /// animator they receive. This needs the Animator and the BoxAnimator on the same object, as
    /// Create arranges.
    /// </summary>
    private static readonly AnimatorGraph Graph = new AnimatorGraph()
        .State("rest", 0f)
        .State("idle", 0.6f, static (animator, t) => Rattle(animator, t, 1f - t, 1f), next: "rest")
        .State("open", 0.9f, static (animator, t) => Rattle(animator, 2f * t, t, 1f + 0.3f * t * t))
        .Event(0.7f, static animator => animator.Get<BoxAnimator>()!.OnGlow())
        .Event(0.85f, static animator => animator.Get<BoxAnimator>()!.OnOpen())
        .Change(null, "open", OpenFlag)
        .Change("rest", "idle", IdleTrigger);

    /// <summary>
    /// Null until Setup, in which case the graph's events do nothing.
    /// </summary>
    private Action? _onOpen;
    private Action? _onGlow;

    public required Animator Animator { get; init; }

    public static BoxAnimator Create(Transform parent)
    {
        var root = UIKit.Group(parent, "closed box");
        UIParticles.Rays(root, Theme.OwnVehicle.WithAlpha(0.3f), 1100f);
        UIKit.Icon(root, "crate").At(Alignment.Center, 0f, 20f, 600f, 540f).Sprite = RewardBoxPortrait.Sprite;
        return root.Object.Add(new BoxAnimator { Animator = root.Object.Add(new Animator { Plan = Graph }) });
    }

    public void Setup(Action onOpen, Action onGlow) => (_onOpen, _onGlow) = (onOpen, onGlow);

    public void Open() => Animator.SetBool(OpenFlag, true);

    public void Idle() => Animator.SetTrigger(IdleTrigger);

    public void OnOpen() => _onOpen?.Invoke();

    public void OnGlow() => _onGlow?.Invoke();

    /// <summary>
    /// As t goes from 0 to 1, idle makes three swings that fade out, while open makes six that grow
    /// to 8 degrees as the scale rises to 1.3. Angle and scale are set outright, so no error adds
    /// up between frames.
    /// </summary>
    private static void Rattle(Animator animator, float time, float strength, float scale)
    {
        animator.Transform.LocalEulerAngles = new Vector3(0f, 0f, 8f * strength * MathF.Sin(time * 6f * MathF.PI));
        animator.Transform.LocalScale = Vector3.One * scale;
    }
}
