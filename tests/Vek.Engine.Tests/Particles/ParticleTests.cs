using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Particles;

namespace Vek.Engine.Tests.Particles;

public sealed class ParticleTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Stopped_smoke_fades_out_and_cleared_smoke_disappears()
    {
        var smoke = new SceneObject("smoke").Add(new ParticleSystem { Rate = 50f, StartLifetime = 0.5f });
        _host.StepSeconds(1f);
        Assert.InRange(smoke.ParticleCount, 22, 28);

        smoke.Stop();
        _host.StepSeconds(0.25f);
        Assert.True(smoke.IsPlaying);
        Assert.InRange(smoke.ParticleCount, 8, 16);

        _host.StepSeconds(0.3f);
        Assert.False(smoke.IsPlaying);

        smoke.Play();
        _host.StepSeconds(0.1f);
        smoke.StopAndClear();
        Assert.Equal(0, smoke.ParticleCount);
    }

    [Fact]
    public void Particles_stop_at_an_obstacle()
    {
        var jet = new SceneObject("jet").Add(new ParticleSystem { Rate = 50f, StartSpeed = 20f, FreeDistance = (_, _) => 5f });
        _host.StepSeconds(0.9f);

        Assert.InRange(jet.Flying.ToArray().Max(particle => particle.Position.z), 4f, 5f);
    }

    [Fact]
    public void Confetti_on_a_canvas_falls_alike_at_every_size_of_the_window_and_follows_a_change()
    {
        Assert.Equal(FallInCanvasUnits(1f, 1f), FallInCanvasUnits(2f, 2f), 0.01f);
        Assert.Equal(FallInCanvasUnits(1f, 1f), FallInCanvasUnits(0.5f, 2f), 0.01f);
    }

    [Fact]
    public void A_burst_emits_once_and_ends_by_itself()
    {
        var flash = new SceneObject("flash").Add(
            new ParticleSystem { PlaysAtOnce = false, Burst = 9, Duration = 0f, StartLifetime = 0.2f });
        _host.Step(5);
        Assert.Equal(0, flash.ParticleCount);

        flash.Play();
        _host.Step();
        Assert.Equal(9, flash.ParticleCount);

        _host.StepSeconds(0.3f);
        Assert.False(flash.IsPlaying);
    }

    [Fact]
    public void A_pooled_shot_leaves_no_trail_from_its_previous_position()
    {
        var trail = new SceneObject("shot").Add(new TrailRenderer { Lifetime = 1f });
        Fly(trail, 10);
        Assert.True(trail.PointCount > 3);

        trail.Object.SetActive(false);
        trail.Object.SetActive(true);
        trail.Transform.Position = new Vector3(50f, 0f, 0f);
        trail.Clear();
        Fly(trail, 2);
        Assert.True(trail.Bounds.Min.x > 45f);

        trail.IsEmitting = false;
        _host.StepSeconds(1.1f);
        Assert.Equal(0, trail.PointCount);
    }

    private float FallInCanvasUnits(float scaleAtFirst, float scaleLater)
    {
        var scrap = new SceneObject("scrap").Add(new ParticleSystem { PlaysAtOnce = false, Gravity = 340f, StartSpeed = 0f, StartLifetime = 9f });
        scrap.FollowCanvas(Vector3.One * (100f * scaleAtFirst), scaleAtFirst);
        scrap.Transform.Position = Vector3.One * (100f * scaleAtFirst);
        scrap.Emit(1);
        _host.StepSeconds(1f);
        scrap.FollowCanvas(Vector3.One * (100f * scaleLater), scaleLater);
        _host.StepSeconds(1f);
        return 100f - scrap.Flying[0].Position.y / scaleLater;
    }

    private void Fly(TrailRenderer trail, int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            trail.Transform.Position += new Vector3(0.5f, 0f, 0f);
            _host.Step();
        }
    }
}
