using Raylib_cs;
using Vek.Engine.Materials;
using Shader = Vek.Engine.Materials.Shader;

namespace Vek.Engine.Drawing;

/// <summary>
/// Caches the GPU's blend, depth and cull state, so that only changes are sent. Set it before binding the shader program.
/// </summary>
internal static class DrawState
{
    private static Blend _blend = Blend.Alpha;
    private static DepthUse _depth = DepthUse.Write;
    private static bool _isTwoSided;
    private static bool _hasColor = true;
    private static bool _isClockwiseCulled = true;

    public static void Set(Shader shader, bool isFading, bool isMirrored)
    {
        Set(isFading ? Blend.Alpha : shader.Blend, isFading ? DepthUse.Read : shader.Depth, shader.IsTwoSided, true);
        CullClockwise(isMirrored);
    }

    public static void SetDepthOnly(bool isMirrored)
    {
        Set(Blend.None, DepthUse.Write, false, false);
        CullClockwise(isMirrored);
    }

    /// <summary>Sets the state for a full-screen pass: no blending, depth test or culling.</summary>
    public static void SetCover() => Set(Blend.None, DepthUse.Ignore, true, true);

    /// <summary>Restores the state that raylib expects.</summary>
    public static void Reset()
    {
        Set(Blend.Alpha, DepthUse.Write, false, true);
        CullClockwise(true);
    }

    // Our front faces wind clockwise, also on screen. OpenGL treats clockwise triangles as back faces.
    private static void CullClockwise(bool isHidden)
    {
        const int counterClockwise = 0, clockwise = 1;
        if (isHidden == _isClockwiseCulled)
            return;

        _isClockwiseCulled = isHidden;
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
        ShaderProgram.Invalidate(); // raylib flushes its batch here and unbinds the program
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
