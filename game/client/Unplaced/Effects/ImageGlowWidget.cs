/*
 * Turns the progress supplied by the cyclic base class into an opacity that rises and falls once
 * per pass.
 */
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Endlessly fades an image between two opacities.</summary>
public sealed class ImageGlowWidget : CyclicAnimation
{
    public required Image Image { get; init; }

    public float StartAlpha { get; init; }

    public float FinishAlpha { get; init; } = 1f;

    public static void SetAlpha(Image image, float alpha) => image.Color = Color.White.WithAlpha(alpha);

    /// <summary>
    /// Progress 0 and 1 give StartAlpha and 0.5 gives FinishAlpha, so the image rests at StartAlpha
    /// during the pauses.
    /// </summary>
    protected override void Pose(float progress) =>
        SetAlpha(Image, MathOperations.Lerp(FinishAlpha, StartAlpha, 2f * MathF.Abs(progress - 0.5f)));
}
