using Vek.Core.Geometry;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>A glow that repeatedly sweeps along a bar.</summary>
public sealed class ProgressGlowWidget : CyclicAnimation
{
    /// <summary>The glow's image, which must have a horizontal fill.</summary>
    public required Image Image { get; init; }

    public float StartX { get; init; }

    public float FinishX { get; init; }

    protected override void Pose(float progress)
    {
        var width = Image.Rect.Width;
        var span = MathF.Abs(FinishX) + MathF.Abs(StartX);
        var covered = progress * span;
        Image.Transform.LocalPosition = new Vector3(MathOperations.Lerp(StartX, FinishX, progress), 0f, 0f);
        Image.FillsFromRight = covered <= width;
        Image.FillAmount = MathOperations.Clamp01((Image.FillsFromRight ? covered : span - covered) / width);
    }
}
