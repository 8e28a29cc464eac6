using System.Runtime.InteropServices;
using Raylib_cs;
using SkiaSharp;
using Vek.Core.Logging;
using Vek.Engine.Drawing;
using Color = Vek.Engine.Drawing.Color;

namespace Vek.Engine.Materials;

/// <summary>The wrap mode for texture coordinates outside 0 to 1.</summary>
public enum TextureWrap
{
    Clamp,
    Repeat,
}

/// <summary>
/// A texture for materials and the UI. Pixels are RGBA bytes, bottom row first, so v = 0 is the lower edge, as in render textures. It can
/// be created, changed and read without a window, and is uploaded to the GPU when first drawn.
/// </summary>
public class Texture
{
    private const int BytesPerPixel = 4;

    private static Texture? _white;
    private static Texture? _missing;

    private readonly byte[] _pixels;
    private GraphicsHandle _handle = new(GraphicsKind.Texture);
    private int _changedFromRow = int.MaxValue;
    private int _changedToRow;

    /// <summary>Creates a transparent texture.</summary>
    public Texture(string name, int width, int height)
        : this(name, width, height, new byte[width * height * BytesPerPixel])
    {
    }

    private protected Texture(string name, int width, int height, byte[] pixels)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        Name = name;
        Width = width;
        Height = height;
        _pixels = pixels;
    }

    ~Texture() => _handle.Drop();

    /// <summary>One white pixel, for materials without a texture.</summary>
    public static Texture White => _white ??= FromPixels("white", 1, 1, [255, 255, 255, 255]);

    /// <summary>A magenta chequerboard that replaces a texture that failed to load.</summary>
    public static Texture Missing => _missing ??= Chequerboard();

    public string Name { get; }

    public int Width { get; }

    public int Height { get; }

    public TextureWrap Wrap { get; init; } = TextureWrap.Clamp;

    /// <summary>True for bilinear filtering, false for nearest-neighbour.</summary>
    public bool IsSmooth { get; init; } = true;

    public bool IsDestroyed { get; private set; }

    /// <summary>The CPU copy of the pixels; empty for a render texture.</summary>
    internal ReadOnlySpan<byte> Pixels => _pixels;

    internal virtual uint Handle
    {
        get
        {
            if (IsDestroyed)
                return White.Handle;

            if (_handle.Number == 0)
                Upload();
            else if (_changedFromRow < _changedToRow)
                UploadChanges();

            return _handle.Number;
        }
    }

    /// <summary>Creates a texture from RGBA bytes, bottom row first.</summary>
    public static Texture FromPixels(string name, int width, int height, ReadOnlySpan<byte> pixels)
    {
        if (pixels.Length != width * height * BytesPerPixel)
            throw new ArgumentException(
                $"\"{name}\" needs {width * height * BytesPerPixel} bytes for {width} x {height} pixels, not {pixels.Length}");

        return new Texture(name, width, height, pixels.ToArray());
    }

    /// <summary>Loads a PNG, JPEG or WebP file. On failure it logs an error and returns <see cref="Missing"/>.</summary>
    public static Texture FromFile(string path)
    {
        using var codec = File.Exists(path) ? SKCodec.Create(path) : null;
        using var bitmap = codec == null ? null : SKBitmap.Decode(
            codec, codec.Info.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Unpremul));
        if (bitmap != null)
            return FromBitmap(Path.GetFileNameWithoutExtension(path), bitmap);

        Log.Error($"texture :: \"{path}\" {(File.Exists(path) ? "is no picture" : "does not exist")}; using a placeholder");
        return Missing;
    }

    public Color PixelAt(int x, int y)
    {
        var at = (Math.Clamp(y, 0, Height - 1) * Width + Math.Clamp(x, 0, Width - 1)) * BytesPerPixel;
        return _pixels.Length == 0
            ? Color.Clear
            : new Color(_pixels[at] / 255f, _pixels[at + 1] / 255f, _pixels[at + 2] / 255f, _pixels[at + 3] / 255f);
    }

    /// <summary>Replaces a rectangle of pixels; (x, y) is its lower left corner.</summary>
    public void SetPixels(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        if (x < 0 || y < 0 || width < 0 || height < 0 || x + width > Width || y + height > Height)
            throw new ArgumentException($"({x}, {y}) with {width} x {height} pixels is outside \"{Name}\" of {Width} x {Height}");

        for (var row = 0; row < height; row++)
            pixels.Slice(row * width * BytesPerPixel, width * BytesPerPixel).CopyTo(
                _pixels.AsSpan(((y + row) * Width + x) * BytesPerPixel));

        _changedFromRow = Math.Min(_changedFromRow, y);
        _changedToRow = Math.Max(_changedToRow, y + height);
    }

    /// <summary>Frees the GPU memory. Materials that still use the texture render white.</summary>
    public virtual void Destroy()
    {
        IsDestroyed = true;
        _handle.Drop();
        GC.SuppressFinalize(this);
    }

    public override string ToString() => $"{Name} ({Width} x {Height})";

    internal static Texture FromBitmap(string name, SKBitmap bitmap)
    {
        var texture = new Texture(name, bitmap.Width, bitmap.Height);
        var source = MemoryMarshal.AsBytes(bitmap.GetPixelSpan());
        var rowLength = bitmap.Width * BytesPerPixel;
        for (var row = 0; row < bitmap.Height; row++)
            source.Slice(row * bitmap.RowBytes, rowLength).CopyTo(texture._pixels.AsSpan((bitmap.Height - 1 - row) * rowLength));

        return texture;
    }

    private static Texture Chequerboard()
    {
        const int size = 8;
        var pixels = new byte[size * size * BytesPerPixel];
        for (var i = 0; i < size * size; i++)
        {
            var isMagenta = (i / 4 + i / size / 4) % 2 == 0;
            (isMagenta ? [255, 0, 200, 255] : (ReadOnlySpan<byte>)[40, 20, 50, 255]).CopyTo(pixels.AsSpan(i * BytesPerPixel));
        }

        return new Texture("missing", size, size, pixels) { IsSmooth = false, Wrap = TextureWrap.Repeat };
    }

    private unsafe void Upload()
    {
        fixed (byte* start = _pixels)
            _handle.Number = Rlgl.LoadTexture(start, Width, Height, PixelFormat.UncompressedR8G8B8A8, 1);

        SetParameters(_handle.Number);
        (_changedFromRow, _changedToRow) = (int.MaxValue, 0);
    }

    private protected void SetParameters(uint handle)
    {
        var filter = IsSmooth ? Rlgl.TEXTURE_FILTER_LINEAR : Rlgl.TEXTURE_FILTER_NEAREST;
        var wrap = Wrap == TextureWrap.Repeat ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(handle, Rlgl.TEXTURE_MIN_FILTER, filter);
        Rlgl.TextureParameters(handle, Rlgl.TEXTURE_MAG_FILTER, filter);
        Rlgl.TextureParameters(handle, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(handle, Rlgl.TEXTURE_WRAP_T, wrap);
    }

    private unsafe void UploadChanges()
    {
        fixed (byte* start = _pixels)
        {
            var from = start + _changedFromRow * Width * BytesPerPixel;
            Rlgl.UpdateTexture(
                _handle.Number, 0, _changedFromRow, Width, _changedToRow - _changedFromRow, PixelFormat.UncompressedR8G8B8A8, from);
        }

        (_changedFromRow, _changedToRow) = (int.MaxValue, 0);
    }
}
