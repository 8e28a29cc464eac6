/*
 * Checks tweens on the transform of a coin: replacement, delay, jumps, sequences, rewinding,
 * punches, and the eases and curves beneath them. The headless host moves time by 0.25 s per Step,
 * or by a given time with StepOnce, so each expected value can be worked out by hand. Callbacks
 * write to _notifications, which shows both whether they ran and in what order.
 */
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Testing;

namespace Vek.Engine.Tests.Animation;

public sealed class TweenTests : IDisposable
{
    private readonly HeadlessHost _host = new() { FrameDelta = 0.25f };
    private readonly Transform _coin = new SceneObject("coin").Transform;
    private readonly List<string> _notifications = [];

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_tween_replaces_an_older_one_and_ends_exactly_on_target()
    {
        _coin.TweenScale(5f, 1f).OnComplete(() => _notifications.Add("older"));
        _host.Step();
        var start = _coin.LocalScale.x;
        // After a quarter of the time, ease-out has covered 1 - 0.75² = 0.4375 of the way from 1
        // to 5, which makes 2.75.
        Assert.Equal(1f + 4f * 0.4375f, start, 4); // the default ease is ease-out

        // The newer tween sets out from the current scale, not from where the older one began or
        // would have ended.
        _coin.TweenScale(start + 1f, 1f).Ease(Ease.Linear).OnComplete(() => _notifications.Add("newer"));
        _host.Step(2);
        Assert.Equal(start + 0.5f, _coin.LocalScale.x, 4);
        _host.Step(4);

        // Six steps overrun the tween by half a second. The comparison has no tolerance, so the
        // last frame must set the target itself and not a rounded sum.
        Assert.Equal(start + 1f, _coin.LocalScale.x);
        Assert.Equal(["newer"], _notifications);
    }

    [Fact]
    public void Of_tweens_started_together_the_newest_wins_and_a_delayed_one_follows()
    {
        _coin.TweenScale(5f, 0.5f);
        _coin.TweenScale(2f, 0.5f);
        // A delayed tween takes the scale over when its delay ends, not when it is made; otherwise
        // the 2 below would not be reached. It starts at 1 s and ends at 1.5 s, after six steps.
        _coin.TweenScale(3f, 0.5f).Delay(1f);
        _host.Step(2);
        Assert.Equal(2f, _coin.LocalScale.x);

        _host.Step(4);
        Assert.Equal(3f, _coin.LocalScale.x);
    }

    [Theory]
    [InlineData(0.25f, 81.25f, 50f)]
    [InlineData(0.5f, 125f, 100f)]
    [InlineData(0.75f, 131.25f, 150f)]
    [InlineData(1f, 100f, 200f)]
    public void A_sideways_jump_swings_out_on_its_way(float time, float x, float y)
    {
        // The y axis runs linearly. The x axis adds an arc of 4 × 50 × t(1 - t) to an ease-out
        // course towards 100: at 0.25 that is 37.5 + 43.75 = 81.25.
        _coin.TweenJumpSideways(new Vector3(100f, 200f, 0f), 50f, 1f).Ease(Ease.Linear);
        _host.StepOnce(time);
        Assert.Equal(new Vector3(x, y, 0f), _coin.Position);

        // Below a time of 1 the first jump is still under way, so the second must also take the
        // position over from it. It has the axes exchanged, hence the swapped x and y in the
        // check.
        _coin.Position = Vector3.Zero;
        _coin.TweenJump(new Vector3(200f, 100f, 0f), 50f, 1f).Ease(Ease.Linear);
        _host.StepOnce(time);
        Assert.Equal(new Vector3(y, x, 0f), _coin.Position);
    }

    [Fact]
    public void A_sequence_plays_its_parts_in_order_again_and_again()
    {
        // Both scale tweens are made up front on the same coin, yet neither replaces the other:
        // the sequence holds each back until its turn. One round lasts 1 s, as the joined position
        // tween runs beside the first scale tween.
        var pulse = new Sequence(_coin)
            .Append(() => _notifications.Add("go"))
            .Append(_coin.TweenScale(2f, 0.5f).Ease(Ease.Linear).OnComplete(() => _notifications.Add("big")))
            .Join(_coin.TweenPosition(Vector3.Right, 0.25f).Ease(Ease.Linear))
            .Append(() => _notifications.Add("top"))
            .Append(_coin.TweenScale(1f, 0.5f).Ease(Ease.Linear))
            .Loop();

        // Seven steps are 1.75 s, one full round and three quarters of the next, so the third
        // "go", due at 2 s, is not yet in the list.
        float[] expected = [1.5f, 2f, 1.5f, 1f, 1.5f, 2f, 1.5f];
        foreach (var size in expected)
        {
            _host.Step();
            Assert.Equal(size, _coin.LocalScale.x, 4);
        }

        Assert.Equal(["go", "big", "top", "go", "big", "top"], _notifications);
        Assert.Equal(Vector3.Right, _coin.Position);

        // Killing by target ends the sequence as well, although the call names the coin and not
        // the sequence.
        Tween.Kill(_coin);
        _host.Step(3);
        Assert.Equal(1.5f, _coin.LocalScale.x, 4); // it stops where it is
        Assert.False(pulse.IsPlaying);
    }

    [Fact]
    public void A_finished_tween_plays_backwards_if_it_was_kept()
    {
        _coin.LocalScale = Vector3.Zero;
        var show = _coin.TweenScale(1f, 0.5f).Ease(Ease.OutBack).OnRewind(() => _notifications.Add("hidden"));
        // The tween is over after two of these four steps; the rest show that it can be reversed
        // even after lying finished for a while.
        _host.Step(4);
        Assert.Equal(1f, _coin.LocalScale.x, 4);

        show.PlayBackwards();
        _host.Step();
        // Halfway back, OutBack stands at about 1.09, above its target.
        Assert.InRange(_coin.LocalScale.x, 1f, 1.2f); // it overshoots on the way back too
        _host.Step(2);

        Assert.Equal(0f, _coin.LocalScale.x, 4);
        Assert.Equal(["hidden"], _notifications);
    }

    [Fact]
    public void A_punch_ends_where_it_began_and_a_destroyed_target_ends_it_silently()
    {
        using var log = new LogCapture();
        _coin.TweenPunchScale(Vector3.One * 0.2f, 0.3f);
        var gone = new SceneObject("gone");
        var tween = gone.Transform.TweenScale(2f, 1f).OnComplete(() => _notifications.Add("gone"));
        _host.StepOnce(0.05f);
        Assert.NotEqual(1f, _coin.LocalScale.x);

        gone.DestroyNow();
        // The five steps add up to 1.25 s, longer than both tweens, so the callback of the
        // destroyed object would have run by now if its tween had lived on.
        _host.Step(5);

        Assert.Equal(1f, _coin.LocalScale.x, 4);
        Assert.False(tween.IsPlaying);
        Assert.Empty(_notifications);
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void Every_ease_starts_at_0_and_ends_at_1()
    {
        // Reflection picks up a newly added ease by itself. In return, a public static method of
        // Ease that does not fit EaseFunction makes CreateDelegate throw here.
        foreach (var method in typeof(Ease).GetMethods().Where(method => method.IsStatic))
        {
            var ease = method.CreateDelegate<EaseFunction>();
            Assert.True(MathF.Abs(ease(0f)) < 1e-5f && MathF.Abs(ease(1f) - 1f) < 1e-5f, method.Name);
        }
    }

    [Fact]
    public void A_curve_runs_smoothly_through_its_keys_and_stays_flat_outside()
    {
        var curve = new Curve(
            new CurveKey(0f, 1.6185968f, -4.8783765f, -4.8783765f),
            new CurveKey(0.0614503f, 1.27024f, -1.9087402f, -1.9087402f),
            new CurveKey(1f, 0.6254197f));

        Assert.Equal(1.6185968f, curve.Evaluate(-1f));
        Assert.Equal(1.27024f, curve.Evaluate(0.0614503f), 5);
        Assert.Equal(0.6254197f, curve.Evaluate(2f));
        // The slope over the first thousandth is compared in whole numbers, as the curve already
        // bends a little within that distance.
        Assert.Equal(-4.8783765f, (curve.Evaluate(0.001f) - curve.Evaluate(0f)) / 0.001f, 0);
        // With numbers: the mean is 0.9478, and 0.9385 × -1.9087 / 8 = -0.2239 is added. The last
        // key gives no slopes, which count as 0.
        Assert.Equal(0.7239f, curve.Evaluate(0.53072515f), 3); // half way: the mean of the values and an eighth of the slopes' difference
    }
}
