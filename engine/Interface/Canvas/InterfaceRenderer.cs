/*
 * Turns the quads that an InterfacePicture makes into GPU draws through Rlgl. The constructor
 * loads the program, the vertex array and an index buffer that never changes; the vertex buffer
 * and the atlas texture follow on demand, once their sizes are known. Draw makes the picture,
 * updates the atlas, sets the render state and passes the vertices on in slices. DrawRange uploads
 * each slice and draws the part of every batch that lies in it.
 */
using System.Runtime.InteropServices;
using System.Text;
using Raylib_cs;
using Vek.Engine.Device;

namespace Vek.Engine.Interface;

/// <summary>Draws the interface over the scene: one upload of quads, and one draw for each run of quads that share a picture.</summary>
internal sealed class InterfaceRenderer : IDisposable
{
    // The indexes of a draw are 16 bits wide.
    private const int QuadsInDraw = ushort.MaxValue / 4;

    /// <summary>
    /// Maps pixels to clip space with y = 0 at the lower edge: on a screen 800 wide, x = 200
    /// becomes 200 / 800 * 2 - 1 = -0.5.
    /// </summary>
    private const string VertexShader =
        """
        #version 330
        layout(location = 0) in vec2 place;
        layout(location = 1) in vec2 texel;
        layout(location = 2) in vec4 color;
        layout(location = 3) in vec4 light;
        uniform vec2 screen;
        out vec2 fragTexel;
        out vec4 fragColor;
        out vec3 fragLight;

        void main()
        {
            fragTexel = texel;
            fragColor = color;
            fragLight = light.rgb * color.a;
            gl_Position = vec4(place / screen * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    /// <summary>
    /// Light adds to the colour but not to alpha, scaled by the picture's own alpha so that it
    /// stays inside the shape.
    /// </summary>
    private const string FragmentShader =
        """
        #version 330
        in vec2 fragTexel;
        in vec4 fragColor;
        in vec3 fragLight;
        uniform sampler2D picture;
        out vec4 finalColor;

        void main()
        {
            vec4 sampled = texture(picture, fragTexel);
            finalColor = sampled * fragColor + vec4(fragLight * sampled.a, 0.0);
        }
        """;

    private readonly InterfacePicture _picture = new();
    private readonly uint _program;
    private readonly int _screen;
    private readonly uint _array;
    private readonly uint _indexes;
    private uint _vertices;
    /// <summary>
    /// In bytes; 0 until the first upload, which therefore creates the buffer.
    /// </summary>
    private int _verticesRoom;
    private uint _atlas;
    private int _atlasSize;

    public unsafe InterfaceRenderer()
    {
        _program = Load(VertexShader, FragmentShader);
        _screen = LocationOf("screen");
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        // Each quad has four vertices and two triangles: quad 2 gets 8, 9, 10 and 8, 10, 11. The
        // highest index is 16382 * 4 + 3 = 65531, which fits a ushort.
        var indexes = new ushort[QuadsInDraw * 6];
        for (var quad = 0; quad < QuadsInDraw; quad++)
        {
            ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
            for (var i = 0; i < 6; i++)
                indexes[quad * 6 + i] = (ushort)(quad * 4 + corners[i]);
        }

        // Loaded while the vertex array is bound, so the array remembers this index buffer and
        // DrawRange need only bind the array.
        fixed (ushort* start = indexes)
            _indexes = Rlgl.LoadVertexBufferElement(start, indexes.Length * sizeof(ushort), false);

        Rlgl.DisableVertexArray();
    }

    public void Draw()
    {
        _picture.Make();
        var quads = _picture.Quads;
        if (quads.Batches.Count == 0)
            return;

        UploadAtlas();
        Rlgl.DrawRenderBatchActive(); // what the scene has not sent yet lies below
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        // Adds the shader's colour in full and scales what lies below by 1 - alpha.
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.EnableShader(_program);
        SetScreen();
        // Counts in vertices: 20000 quads give one range of 16383 quads and one of 3617.
        for (var first = 0; first < quads.Vertices.Length; first += QuadsInDraw * 4)
            DrawRange(quads, first / 4, Math.Min(QuadsInDraw, quads.Vertices.Length / 4 - first / 4));

        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>
    /// Before the first draw the vertex buffer and atlas are still 0, which OpenGL ignores on
    /// deletion.
    /// </summary>
    public void Dispose()
    {
        _picture.Dispose();
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_vertices);
        Rlgl.UnloadVertexBuffer(_indexes);
        Rlgl.UnloadTexture(_atlas);
        Rlgl.UnloadShaderProgram(_program);
    }

    private static unsafe uint Load(string vertexShader, string fragmentShader)
    {
        // GetBytes adds no terminator, but the native side reads C strings, hence the '\0'.
        fixed (byte* vertex = Encoding.ASCII.GetBytes(vertexShader + '\0'), fragment = Encoding.ASCII.GetBytes(fragmentShader + '\0'))
            return Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
    }

    private unsafe int LocationOf(string uniform)
    {
        fixed (byte* name = Encoding.ASCII.GetBytes(uniform + '\0'))
            return Rlgl.GetLocationUniform(_program, (sbyte*)name);
    }

    /// <summary>
    /// Needs the program enabled, as a uniform goes to the current one. Set on every draw, so it
    /// follows a resized window.
    /// </summary>
    private unsafe void SetScreen()
    {
        var size = stackalloc float[] { DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight };
        Rlgl.SetUniform(_screen, size, (int)ShaderUniformDataType.Vec2, 1);
    }

    private unsafe void DrawRange(QuadList quads, int firstQuad, int count)
    {
        // Bound before Upload, since Describe records its attributes in the bound array.
        Rlgl.EnableVertexArray(_array);
        fixed (Vertex* start = quads.Vertices.Slice(firstQuad * 4, count * 4))
            Upload(start, count * 4 * sizeof(Vertex));

        foreach (var batch in quads.Batches)
        {
            // Clips the batch to this range. With firstQuad 16383, a batch of 1000 quads from
            // 16000 draws its last 617 here, starting at index 0 because the slice was uploaded to
            // the buffer's start.
            var from = Math.Max(batch.FirstQuad, firstQuad);
            var to = Math.Min(batch.FirstQuad + batch.QuadCount, firstQuad + count);
            if (from >= to)
                continue;

            // The sampler uniform is never set, so it reads slot 0.
            Rlgl.ActiveTextureSlot(0);
            Rlgl.EnableTexture(_atlas);
            Rlgl.DrawVertexArrayElements((from - firstQuad) * 6, (to - from) * 6, null);
        }
    }

    private unsafe void Upload(void* start, int bytes)
    {
        if (bytes > _verticesRoom)
        {
            Rlgl.UnloadVertexBuffer(_vertices);
            // Twice the need, so that slow growth doesn't reallocate each time: 200000 bytes
            // reserve 400000.
            _verticesRoom = Math.Max(bytes * 2, 1 << 18);
            _vertices = Rlgl.LoadVertexBuffer(null, _verticesRoom, true);
            // Attributes refer to the buffer bound when they are described, so a new buffer needs
            // them again.
            Describe(0, 2, Rlgl.FLOAT, false, nameof(Vertex.X));
            Describe(1, 2, Rlgl.FLOAT, false, nameof(Vertex.U));
            Describe(2, 4, Rlgl.UNSIGNED_BYTE, true, nameof(Vertex.Color));
            Describe(3, 4, Rlgl.UNSIGNED_BYTE, true, nameof(Vertex.Light));
        }

        Rlgl.UpdateVertexBuffer(_vertices, start, bytes, 0);
    }

    private static unsafe void Describe(uint place, int count, int type, bool isShare, string field)
    {
        // The place must match the layout location in the vertex shader; isShare maps bytes 0 to
        // 255 onto 0 to 1.
        Rlgl.SetVertexAttribute(place, count, type, isShare, sizeof(Vertex), (int)Marshal.OffsetOf<Vertex>(field));
        Rlgl.EnableVertexAttribute(place);
    }

    private unsafe void UploadAtlas()
    {
        var atlas = _picture.Atlas;
        if (_atlasSize != atlas.Size)
        {
            Rlgl.UnloadTexture(_atlas);
            _atlasSize = atlas.Size;
            // Allocated without pixels; they arrive only through TakeChanges below.
            _atlas = Rlgl.LoadTexture(null, _atlasSize, _atlasSize, PixelFormat.UncompressedR8G8B8A8, 1);
            Rlgl.TextureParameters(_atlas, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(_atlas, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        }

        if (atlas.TakeChanges(out var pixels, out var firstRow, out var rows))
            Rlgl.UpdateTexture(_atlas, 0, firstRow, _atlasSize, rows, PixelFormat.UncompressedR8G8B8A8, (void*)pixels);
    }
}
