/*
 * Fades one colour property of a list of renderers to the colour of the sector's new holder. A
 * capture event reaches OnCaptureStatusChanged, which picks the neutral or the team colour, and
 * ChangeColor starts a routine that writes the blend frame by frame. Subclasses supply the
 * property's name and the team colours.
 */
using System.Collections;
using Grimtread.Client.Battle.Events;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Routines;

namespace Grimtread.Client.Battle.MapObjects.Sectors;

/// <summary>Blends a colour of its renderers to that of the sector's holder.</summary>
public abstract class SectorBlendColorizer(ValueName colorProperty) : SectoredItemBehaviour
{
    public List<Renderer> Renderers = [];

    /// <summary>The length of a blend in seconds.</summary>
    public float ColorChangePeriod = 0.5f;
    public Color NeutralColor = Color.White.WithAlpha(152f / 255);

    private Routine? _changeColorRoutine;

    public void ChangeColor(Color target)
    {
        // Two routines would overwrite each other's colour, so the running one ends first; the new
        // blend starts from the colour reached so far.
        _changeColorRoutine?.Stop();
        if (Renderers.Count > 0)
            _changeColorRoutine = StartRoutine(Blend(Renderers[0].Material!.GetColor(colorProperty), target));
    }

    protected abstract Color GetTeamColor(byte teamIndex);

    protected override void OnCaptureStatusChanged(CaptureStatusType captureStatus, byte teamIndex) =>
        ChangeColor(captureStatus == CaptureStatusType.Neutral ? NeutralColor : GetTeamColor(teamIndex));

    private IEnumerator Blend(Color start, Color target)
    {
        for (var time = FrameTime.Delta; time < ColorChangePeriod; time += FrameTime.Delta)
        {
            // The cosine eases both ends: at half the period it is 0, which gives a weight of 0.5.
            SetColor(Color.Lerp(start, target, (1 - MathF.Cos(MathF.PI * time / ColorChangePeriod)) / 2));
            yield return null;
        }

        // The loop stops short of a weight of 1, so the exact target is set here, even for a
        // period of zero.
        SetColor(target);
    }

    private void SetColor(Color color)
    {
        foreach (var renderer in Renderers)
            renderer.Material!.SetColor(colorProperty, color);
    }
}
