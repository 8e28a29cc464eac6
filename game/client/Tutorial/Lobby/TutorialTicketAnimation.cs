using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Tutorial.Lobby;

/// <summary>The reward ticket that appears in the middle of the screen and flies onto the trophy-road widget.</summary>
public sealed class TutorialTicketAnimation : Component
{
    private const float MoveSeconds = 0.6f;
    private const float JumpHeight = 160f;
    private const float LandedScale = 0.3f;

    public required Image Image { get; init; }

    public required ParticleSystem BackParticles { get; init; }

    public static TutorialTicketAnimation Create(Transform parent)
    {
        var root = UIKit.Group(parent, "ticket");
        return root.Object.Add(new TutorialTicketAnimation
        {
            BackParticles = UIParticles.Burst(root, 320f),
            Image = UIKit.Icon(root, "ticket").At(Alignment.Center, 0f, 0f, 360f, 240f),
        });
    }

    public async Task ShowAnimation(CancellationToken cancellation)
    {
        (Image.Alpha, Image.Transform.LocalScale, Image.Rect.AnchoredPosition) = (0f, Vector3.One * 3f, Vector2.Zero);
        Object.SetActive(true);
        Image.Transform.TweenScale(1f, MoveSeconds).Ease(Ease.OutCubic);
        Image.TweenAlpha(1f, MoveSeconds).Ease(Ease.OutCubic);
        await Step.Seconds(0.35f, cancellation);
        BackParticles.Play();
        await Step.Seconds(0.3f, cancellation);
    }

    public Task FlyAnimation(Transform targetPivot, CancellationToken cancellation)
    {
        Image.Transform.TweenScale(LandedScale, MoveSeconds);
        return Step.Until(Image.Transform.TweenJump(targetPivot.Position, JumpHeight * Transform.Scale.y, MoveSeconds), cancellation);
    }

    public Task HideAnimation(CancellationToken cancellation) => Step.Until(Image.TweenAlpha(0f, 0.2f).Ease(Ease.InOutCubic), cancellation);
}
