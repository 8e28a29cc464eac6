using Raylib_cs;
using Vek.Engine.Materials;
using Shader = Vek.Engine.Materials.Shader;

namespace Vek.Engine.Drawing;

/// <summary>The switches of the graphics card between two draw calls; only changes reach it. To set before the shader program.</summary>
internal static class DrawState
{
    private static Blend _blend = Blend.Alpha;
    private static DepthUse _depth = DepthUse.Write;
    private static bool _isTwoSided;
    private static bool _hasColor = true;
    private static bool _isClockwiseHidden = true;

    public static void Set(Shader shader, bool isFading, bool isMirrored)
    {
        Set(isFading ? Blend.Alpha : shader.Blend, isFading ? DepthUse.Read : shader.Depth, shader.IsTwoSided, true);
        HideClockwise(isMirrored);
    }

    public static void SetDepthOnly(bool isMirrored)
    {
        Set(Blend.None, DepthUse.Write, false, false);
        HideClockwise(isMirrored);
    }

    /// <summary>For a picture that covers everything.</summary>
    public static void SetCover() => Set(Blend.None, DepthUse.Ignore, true, true);

    /// <summary>The state in which the drawing package expects to find the card.</summary>
    public static void Reset()
    {
        Set(Blend.Alpha, DepthUse.Write, false, true);
        HideClockwise(true);
    }

    // Clockwise corners make a front in this world, and the view keeps them clockwise on the screen. The card counts those as backs.
    private static void HideClockwise(bool isHidden)
    {
        const int counterClockwise = 0, clockwise = 1;
        if (isHidden == _isClockwiseHidden)
            return;

        _isClockwiseHidden = isHidden;
        Rlgl.SetCullFace(isHidden ? clockwise : counterClockwise);
    }

    private static void Set(Blend blend, DepthUse depth, bool isTwoSided, bool hasColor)
    {
        if (blend != _blend)
            SetBlend(_blend = blend);

        if (depth != _depth)
            SetDepth(_depth = depth);

        if (isTwoSided != _isTwoSided)
        {
            _isTwoSided = isTwoSided;
            if (isTwoSided)
                Rlgl.DisableBackfaceCulling();
            else
                Rlgl.EnableBackfaceCulling();
        }

        if (hasColor != _hasColor)
        {
            _hasColor = hasColor;
            Rlgl.ColorMask(hasColor, hasColor, hasColor, hasColor);
        }
    }

    private static void SetBlend(Blend blend)
    {
        if (blend == Blend.None)
        {
            Rlgl.DisableColorBlend();
            return;
        }

        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(blend == Blend.Add ? BlendMode.Additive : BlendMode.Alpha);
        ShaderProgram.Invalidate(); // the package sends its own pending work first and leaves no program in use
    }

    private static void SetDepth(DepthUse depth)
    {
        if (depth == DepthUse.Ignore)
            Rlgl.DisableDepthTest();
        else
            Rlgl.EnableDepthTest();

        if (depth == DepthUse.Write)
            Rlgl.EnableDepthMask();
        else
            Rlgl.DisableDepthMask();
    }
}
