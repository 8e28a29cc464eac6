/*
 * Checks the Animator on a small banner graph: transitions by parameters, events, playing by name
 * or hash, speed, and the reset on reactivation. The graph is static and its events write to the
 * static list Told, which the constructor empties for each test. Time moves only through the
 * headless host, in frames of 0.1 s, so the expected values follow from counting steps.
 */
using Vek.Engine.Animation;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Testing;

namespace Vek.Engine.Tests.Animation;

public sealed class AnimatorTests : IDisposable
{
    private static readonly List<string> Told = [];

    private static readonly AnimatorGraph Banner = new AnimatorGraph()
        .State("Idle", 1f, isLooping: true)
        .State("Appear", 0.5f, (animator, at) => animator.Transform.LocalScale = Vek.Core.Geometry.Vector3.One * at, next: "Shown")
        .Event(0f, _ => Told.Add("begins"))
        .Event(0.5f, animator => Told.Add($"{animator.Object.Name} appeared"))
        .State("Shown", 1f)
        .Change("Idle", "Appear", "Tap")
        .Change("Shown", "Idle", "IsOpen", value: false);

    private readonly HeadlessHost _host = new() { FrameDelta = 0.1f };
    private readonly Animator _animator = new SceneObject("banner").Add(new Animator { Plan = Banner });

    public AnimatorTests() => Told.Clear();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Parameters_drive_transitions_and_events_fire_once()
    {
        // Shown goes back to Idle while IsOpen is false, so it is set to true to keep the banner
        // in Shown later on.
        _animator.SetBool("IsOpen", true);
        _animator.SetTrigger("Tap");
        _host.Step(2);
        Assert.Equal("Appear", _animator.Current!.Name);
        // The frame that takes the transition already counts for Appear: 0.2 s of 0.5 s gives 0.4.
        Assert.Equal(0.4f, _animator.Transform.LocalScale.x, 3);

        _host.Step(5);
        Assert.Equal("Shown", _animator.Current.Name);
        Assert.Equal(["begins", "banner appeared"], Told);
        // The transition has used up the trigger, so a second one would need a new SetTrigger.
        Assert.False(_animator.GetBool("Tap"));

        _animator.SetBool("IsOpen", false);
        _host.Step();
        Assert.Equal("Idle", _animator.Current.Name);
    }

    [Fact]
    public void A_state_is_played_by_name_or_number_at_the_set_speed()
    {
        using var log = new LogCapture();
        _animator.SpeedParameter = "anim_speed";
        _animator.SetFloat("anim_speed", 2f);
        _animator.SetBool("IsOpen", true);

        _animator.Play(Animator.HashOf("Appear"));
        // The speed of 2 halves the length of 0.5 s, so three frames, 0.3 s, are enough to pass on
        // to Shown.
        Assert.Equal(0.25f, _animator.CurrentLength);
        _host.Step(3);
        Assert.Equal("Shown", _animator.Current!.Name);

        // An unknown name logs one error and leaves the current state playing.
        _animator.Play("Vanish");
        Assert.Equal("Shown", _animator.Current.Name);
        Assert.Contains("has no state Vanish", Assert.Single(log.Errors));

        _animator.Object.SetActive(false);
        _animator.Object.SetActive(true);
        // Switching the object off and on starts the graph again at Idle, the first state
        // declared, even though IsOpen is still true.
        Assert.Equal("Idle", _animator.Current.Name);
    }
}
