using Grimtread.Client.UI;
using Grimtread.Client.Unplaced.Effects;
using Grimtread.Client.Unplaced.Lobby;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Tests.UI;

public sealed class EffectTests : IDisposable
{
    private readonly TestClient _client = TestClient.WithProfile();
    private readonly RectTransform _canvas = UIKit.CreateCanvas().Rect;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Endless_animations_swing_between_their_limits_without_drifting()
    {
        var (bounce, pulsar, glow, sweep) = (Star(), Star(), Star(), Star());
        bounce.Object.Add(new BounceScaleIdleAnimation { Interval = new(0.5f, 0.6f) });
        pulsar.Object.Add(new PulsarWidget());
        glow.Object.Add(new ImageGlowWidget { Image = glow, StartAlpha = 0.2f });
        sweep.Object.Add(new ProgressGlowWidget { Image = sweep, StartX = -300f, FinishX = 300f });
        _client.StepSeconds(10f);

        AssertSwing(() => bounce.Transform.LocalScale.x, 1f, 1.15f);
        AssertSwing(() => pulsar.Transform.LocalScale.x, 0.95f, 1.05f);
        AssertSwing(() => glow.Alpha, 0.2f, 1f);
        AssertSwing(() => sweep.FillAmount, 0f, 1f);
    }

    [Fact]
    public void A_hangar_decoration_shakes_between_its_rests()
    {
        var animator = new SceneObject("decoration").Add(new Animator { Plan = new AnimatorGraph().State("rest", 0f) });
        animator.Object.Add(new HangarAnimation { Animator = animator, HitPeriod = 0.5f, HitPeriodDeviation = 0.2f });
        AssertSwing(() => animator.GetBool("Shake") ? 1f : 0f, 0f, 1f);
    }

    [Fact]
    public void More_floating_texts_than_the_pool_holds_appear_and_fade()
    {
        new SceneObject("camera").Add(new Camera()).Transform.Position = Vector3.Forward * -10f;
        var texts = UIKit.Group(_canvas, "texts").Object.Add(new PopupTextAnimator());
        var victim = new SceneObject("victim").Transform;
        for (var i = 0; i < 7; i++)
            texts.PopupText(victim, "120", default);
        _client.StepSeconds(0.2f);
        Assert.Equal(7, CountVisible());
        _client.StepSeconds(3f);
        Assert.Equal(0, CountVisible());

        int CountVisible() => _canvas.Object.AllInChildren<Text>().Count(text => text is { IsEnabled: true, Alpha: > 0.01f, Value: "120" });
    }

    [Fact]
    public void A_scrolling_texture_moves_only_its_own_copy_of_the_material()
    {
        var shared = new Material("solid");
        var renderer = new SceneObject("belt").Add(new MeshRenderer { SharedMaterial = shared });
        renderer.Object.Add(new TextureAnim());
        _client.StepSeconds(0.5f);
        Assert.Equal((false, true), (renderer.Material!.MainTextureOffset.IsZero, shared.MainTextureOffset.IsZero));
    }

    private Image Star() => UIKit.Icon(_canvas, "star").At(Alignment.Center, 0f, 0f, 100f, 100f);

    private void AssertSwing(Func<float> read, float min, float max)
    {
        var samples = new List<float>();
        for (var i = 0; i < 300; i++)
        {
            _client.Step();
            samples.Add(read());
        }

        Assert.Equal(min, samples.Min(), (max - min) * 0.1f);
        Assert.Equal(max, samples.Max(), (max - min) * 0.1f);
    }
}
