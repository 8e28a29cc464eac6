/*
 * Compiles the variants of a shader into GPU programs, keeps them in the shader's Programs array
 * and feeds them uniforms. Of finds or builds the program for the keywords that are on, Use binds
 * it and uploads the values of the pass, and Apply uploads those of a material. Apply writes to
 * the bound program, so Use must come first. The static _inUse remembers the program that Use
 * bound last, so code that binds another one has to call Invalidate.
 */
using System.Numerics;
using System.Text;
using Raylib_cs;
using Vek.Core.Logging;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Material = Vek.Engine.Materials.Material;
using Shader = Vek.Engine.Materials.Shader;

namespace Vek.Engine.Drawing;

/// <summary>A compiled GPU program and the locations of its uniforms.</summary>
internal sealed class ShaderProgram
{
    private const int IntUniform = 4;
    private const double TicksPerSecond = 65_536; // as in the shader "scene"

    private static ShaderProgram? _inUse;

    private readonly GraphicsHandle _id;
    private readonly int _viewProjection;
    private readonly int _eye;
    private readonly int _time;
    private readonly int[] _ownLocations;
    private readonly ShaderValue[] _ownValues;
    private readonly int[] _globalLocations;
    private readonly ShaderValue[] _globalValues;
    private int _passNumber = -1;

    private ShaderProgram(uint id, ShaderSource source)
    {
        // Assigned first, because UniformLocation reads it.
        _id = new GraphicsHandle(GraphicsKind.Program) { Number = id };
        _ownValues = [.. source.OwnValues];
        _globalValues = [.. source.GlobalValues];
        _ownLocations = Array.ConvertAll(_ownValues, value => UniformLocation(value.Name.ToString()));
        _globalLocations = Array.ConvertAll(_globalValues, value => UniformLocation(value.Name.ToString()));
        _viewProjection = UniformLocation("viewProjection");
        _eye = UniformLocation("eye");
        _time = UniformLocation("time");
        AssignTextureSlots();
    }

    /// <summary>
    /// Returns the shader's program, compiled on first use. A shader that fails to compile is logged and replaced by the error shader.
    /// </summary>
    public static ShaderProgram Of(Shader shader)
    {
        // One bit per switch: with switches 0 and 2 on, the index is 1 | 4 = 5.
        var switches = 0;
        for (var i = 0; i < shader.Source.Switches.Count; i++)
            switches |= ShaderValues.Global.IsKeywordOn(shader.Source.Switches[i]) ? 1 << i : 0;

        ref var program = ref shader.Programs[switches];
        // A number of 0 counts as not compiled, so the slot is filled anew.
        if (program is { _id.Number: > 0 })
            return program;

        var id = Compile(shader.Source, switches);
        if (id != 0)
            return program = new ShaderProgram(id, shader.Source);

        var fallback = Shader.Find(Shader.Unknown);
        // Without this check, a fallback that doesn't compile would make Of call itself without
        // end.
        if (shader == fallback)
            throw new InvalidOperationException("the fallback shader does not compile: does this GPU support OpenGL 3.3?");

        Log.Error(
            $"drawing :: shader \"{shader.Name}\" does not compile (see the errors above); using the fallback shader");
        // Storing the fallback's program in this slot keeps the failed compile and its log entry
        // from repeating at each draw.
        return program = Of(fallback);
    }

    /// <summary>Clears the cached current program. Call it after other code has bound one.</summary>
    public static void Invalidate() => _inUse = null;

    /// <summary>Binds the program. Scene-wide uniforms are uploaded once per render pass.</summary>
    public void Use(in DrawnView view)
    {
        if (_inUse == this)
            return;

        _inUse = this;
        Rlgl.EnableShader(_id.Number);
        // Uniforms stay with a program while another is bound, so one upload per pass is enough.
        if (_passNumber == view.Number)
            return;

        _passNumber = view.Number;
        // System.Numerics multiplies row vectors and raylib column vectors, hence the transpose.
        Rlgl.SetUniformMatrix(_viewProjection, Matrix4x4.Transpose(view.ViewProjection));
        Set(_eye, 3, new Vector4(view.Eye.x, view.Eye.y, view.Eye.z, 1f));
        SetTime();
        var globals = ShaderValues.Global;
        for (var i = 0; i < _globalValues.Length; i++)
        {
            var index = globals.IndexOf(_globalValues[i].Name);
            Set(_globalLocations[i], _globalValues[i].Components, index < 0 ? _globalValues[i].Default : globals.NumberAt(index));
        }
    }

    public void Apply(Material material)
    {
        // Counts textures only, in the same order as AssignTextureSlots: for colour, texture,
        // number, texture the slots are 0 and 1.
        var texture = 0;
        for (var i = 0; i < _ownValues.Length; i++) // a material holds its shader's values first and in their order
        {
            if (!_ownValues[i].IsTexture)
            {
                Set(_ownLocations[i], _ownValues[i].Components, material.NumberAt(i));
                continue;
            }

            Rlgl.ActiveTextureSlot(texture++);
            Rlgl.EnableTexture((material.TextureAt(i) ?? Materials.Texture.White).Handle);
        }
    }

    /// <summary>Returns the id of the compiled program, or 0 after compile errors, which are logged.</summary>
    public static unsafe uint Compile(ShaderSource source, int switches = 0)
    {
        fixed (byte* vertexStage = Encoding.UTF8.GetBytes(source.VertexStage(switches) + '\0'))
        fixed (byte* fragmentStage = Encoding.UTF8.GetBytes(source.FragmentStage(switches) + '\0'))
        {
            var id = Rlgl.LoadShaderCode((sbyte*)vertexStage, (sbyte*)fragmentStage);
            // raylib answers a failed compile with its default shader's id.
            return id == Rlgl.GetShaderIdDefault() ? 0 : id;
        }
    }

    private static unsafe void Set(int location, int components, Vector4 value)
    {
        // The location is -1 when the program doesn't use the uniform. raylib numbers its float
        // types from 0, so 3 components become type 2.
        if (location >= 0)
            Rlgl.SetUniform(location, &value, components - 1, 1);
    }

    /// <summary>Uploads the lowest bits of the time in ticks, which are all that <c>cycle</c> needs.</summary>
    private unsafe void SetTime()
    {
        // Going through long keeps the low 32 bits, where a direct cast to int could overflow. At
        // 65,536 ticks a second they repeat after 65,536 seconds.
        var ticks = (int)(long)(FrameTime.Elapsed * TicksPerSecond);
        Rlgl.SetUniform(_time, &ticks, IntUniform, 1);
    }

    private unsafe int UniformLocation(string name)
    {
        fixed (byte* text = Encoding.UTF8.GetBytes(name + '\0'))
            return Rlgl.GetLocationUniform(_id.Number, (sbyte*)text);
    }

    private unsafe void AssignTextureSlots()
    {
        // Uniforms are written to the bound program. The slots never change, so setting them once
        // here is enough.
        Rlgl.EnableShader(_id.Number);
        var slot = 0;
        for (var i = 0; i < _ownValues.Length; i++)
        {
            if (!_ownValues[i].IsTexture)
                continue;

            Rlgl.SetUniform(_ownLocations[i], &slot, IntUniform, 1);
            slot++;
        }

        // The program was bound without Use, so the cache may name another one.
        _inUse = null;
    }
}
