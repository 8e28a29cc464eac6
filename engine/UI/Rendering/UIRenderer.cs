using System.Runtime.InteropServices;
using System.Text;
using Raylib_cs;
using Vek.Engine.Device;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;

namespace Vek.Engine.UI.Rendering;

/// <summary>Renders the UI over the scene: one vertex upload, and one draw call per run of quads that share a texture.</summary>
internal sealed class UIRenderer : IDisposable
{
    private readonly UIGeometry _geometry = new();
    private readonly uint _program;
    private readonly int _screen;
    private readonly int _isStraight;
    private readonly uint _array;
    private readonly uint _indexes;
    private uint _vertices;
    private int _vertexCapacity;
    private uint _atlas;
    private int _atlasSize;
    private BackdropBlur? _blur;

    public unsafe UIRenderer()
    {
        _program = ShaderProgram.Compile(Materials.Shader.Find("interface").Source);
        _screen = LocationOf("screen");
        _isStraight = LocationOf("isStraight");
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        fixed (ushort* start = QuadIndices.For(QuadIndices.MaxQuads))
            _indexes = Rlgl.LoadVertexBufferElement(start, QuadIndices.MaxQuads * 6 * sizeof(ushort), false);

        Rlgl.DisableVertexArray();
    }

    public void Draw()
    {
        _geometry.Make();
        var quads = _geometry.Quads;
        if (quads.Batches.Count == 0)
            return;

        Rlgl.DrawRenderBatchActive(); // flush what must appear below the UI
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        UploadAtlas();
        var backdrop = ShowsBackdrop(quads) ? (_blur ??= new BackdropBlur()).Take() : 0;
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.EnableShader(_program);
        Rlgl.EnableVertexArray(_array);
        SetScreen();
        for (var first = 0; first < quads.Vertices.Length / 4; first += QuadIndices.MaxQuads)
            DrawRange(quads, first, Math.Min(QuadIndices.MaxQuads, quads.Vertices.Length / 4 - first), backdrop);

        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        _geometry.Dispose();
        _blur?.Dispose();
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_vertices);
        Rlgl.UnloadVertexBuffer(_indexes);
        Rlgl.UnloadTexture(_atlas);
        Rlgl.UnloadShaderProgram(_program);
    }

    private static bool ShowsBackdrop(QuadList quads)
    {
        foreach (var batch in quads.Batches)
        {
            if (batch.Texture == BlurredBackdrop.Blurred)
                return true;
        }

        return false;
    }

    private unsafe void DrawRange(QuadList quads, int firstQuad, int count, uint backdrop)
    {
        fixed (Vertex* start = quads.Vertices.Slice(firstQuad * 4, count * 4))
            Upload(start, count * 4 * sizeof(Vertex));

        foreach (var batch in quads.Batches)
        {
            var from = Math.Max(batch.FirstQuad, firstQuad);
            var to = Math.Min(batch.FirstQuad + batch.QuadCount, firstQuad + count);
            if (from >= to)
                continue;

            var texture = batch.Texture as Materials.Texture;
            var isStraight = texture is null or RenderTexture or SpriteTexture ? 0f : 1f;
            Rlgl.SetUniform(_isStraight, &isStraight, (int)ShaderUniformDataType.Float, 1);
            Rlgl.ActiveTextureSlot(0);
            Rlgl.EnableTexture(batch.Texture == null ? _atlas : texture?.Handle ?? backdrop);
            Rlgl.DrawVertexArrayElements((from - firstQuad) * 6, (to - from) * 6, null);
        }
    }

    private unsafe void Upload(void* start, int bytes)
    {
        if (bytes > _vertexCapacity)
        {
            Rlgl.UnloadVertexBuffer(_vertices);
            _vertexCapacity = Math.Max(bytes * 2, 1 << 18);
            _vertices = Rlgl.LoadVertexBuffer(null, _vertexCapacity, true);
            Describe(0, 2, Rlgl.FLOAT, false, nameof(Vertex.X));
            Describe(1, 2, Rlgl.FLOAT, false, nameof(Vertex.U));
            Describe(2, 4, Rlgl.UNSIGNED_BYTE, true, nameof(Vertex.Color));
            Describe(3, 4, Rlgl.UNSIGNED_BYTE, true, nameof(Vertex.Light));
        }

        Rlgl.UpdateVertexBuffer(_vertices, start, bytes, 0);
    }

    private static unsafe void Describe(uint place, int count, int type, bool isNormalized, string field)
    {
        Rlgl.SetVertexAttribute(place, count, type, isNormalized, sizeof(Vertex), (int)Marshal.OffsetOf<Vertex>(field));
        Rlgl.EnableVertexAttribute(place);
    }

    private unsafe void UploadAtlas()
    {
        var atlas = _geometry.Atlas;
        if (_atlasSize != atlas.Size)
        {
            Rlgl.UnloadTexture(_atlas);
            _atlasSize = atlas.Size;
            _atlas = Rlgl.LoadTexture(null, _atlasSize, _atlasSize, PixelFormat.UncompressedR8G8B8A8, 1);
            Rlgl.TextureParameters(_atlas, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(_atlas, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        }

        if (atlas.TakeChanges(out var pixels, out var firstRow, out var rows))
            Rlgl.UpdateTexture(_atlas, 0, firstRow, _atlasSize, rows, PixelFormat.UncompressedR8G8B8A8, (void*)pixels);
    }

    private unsafe void SetScreen()
    {
        var size = stackalloc float[] { DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight };
        Rlgl.SetUniform(_screen, size, (int)ShaderUniformDataType.Vec2, 1);
    }

    private unsafe int LocationOf(string uniform)
    {
        fixed (byte* name = Encoding.ASCII.GetBytes(uniform + '\0'))
            return Rlgl.GetLocationUniform(_program, (sbyte*)name);
    }
}
