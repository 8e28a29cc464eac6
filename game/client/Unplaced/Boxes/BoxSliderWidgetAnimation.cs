/*
 * Drives the scale of a crate icon through a shared animator graph whose state names double as its
 * parameter names. SetBoxCount records how many boxes there are and starts the pop-in,
 * SetCollecting switches the collect pulse, and Play, the hook of the random-interval base class,
 * starts the hop. These methods only set animator parameters; the graph's state functions do the
 * scaling.
 */
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Boxes;

/// <summary>A box icon that hops now and then while there is a box to collect.</summary>
public sealed class BoxSliderWidgetAnimation : RandomIntervalAnimation
{
    private const string Idle = "Idle";
    private const string Appear = "Appear";
    private const string Collect = "Collect";

    private static readonly AnimatorGraph Graph = new AnimatorGraph()
        .State("rest", 0f)
        .State(Idle, 0.5f, static (animator, t) => Scale(animator, 1f + 0.12f * MathF.Sin(t * MathF.PI)), next: "rest")
        .State(Appear, 0.35f, static (animator, t) => Scale(animator, Ease.OutBack(t)), next: "rest")
        .State(Collect, 0.3f, static (animator, t) => Scale(animator, 1f + 0.3f * MathF.Sin(t * MathF.PI)), next: "rest")
        .Change(null, Appear, Appear)
        .Change(null, Collect, Collect)
        .Change("rest", Idle, Idle);

    private int _count;

    public required Animator Animator { get; init; }

    public bool IgnoreAppear { get; init; }

    public static BoxSliderWidgetAnimation Create(Transform parent)
    {
        var icon = UIKit.Icon(parent, "crate").Object;
        return icon.Add(new BoxSliderWidgetAnimation { Animator = icon.Add(new Animator { Plan = Graph }) });
    }

    public void SetBoxCount(int count)
    {
        // The comparison needs the old count, so _count is overwritten only afterwards: going from
        // 0 to 2 triggers the pop-in, from 2 to 3 does not.
        if (count > 0 && _count <= 0 && !IgnoreAppear)
            Animator.SetTrigger(Appear);
        _count = count;
        UpdateDelay();
    }

    public void SetCollecting(bool isCollecting) => Animator.SetBool(Collect, isCollecting);

    protected override void Play()
    {
        if (_count > 0)
            Animator.SetTrigger(Idle);
    }

    private static void Scale(Animator animator, float scale) => animator.Transform.LocalScale = Vector3.One * scale;
}
