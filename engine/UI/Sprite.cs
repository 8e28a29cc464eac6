using System.Globalization;
using System.Xml;
using SkiaSharp;
using Svg.Skia;
using Vek.Core.Content;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;

namespace Vek.Engine.UI;

/// <summary>
/// An SVG image from content/art, sharp at every size. Two attributes of its svg element control it. data-slice gives the nine-slice
/// borders (one number, or left, top, right, bottom; with 0 at top and bottom it is first scaled to the height). data-bleed gives how far a
/// shadow or glow extends past the rectangle that displays it. A sprite can also be a bitmap: a JPEG file or a generated texture.
/// </summary>
public sealed class Sprite
{
    private const string Folder = "art";

    private static readonly Dictionary<string, Sprite> Loaded = [];
    private static int _lastNumber;
    private static Task _lastGeneration = Task.CompletedTask; // one at a time, so that other background work isn't held up
    private static bool _isAnyMissing;

    private readonly SKPicture? _art;
    private readonly Lazy<Texture>? _bitmap;
    private readonly bool _isGenerated;
    private readonly SKRect _frame;
    private bool _isRequested;
    private Color[]? _pixels;

    private Sprite(string name, SKPicture art, SKRect frame, Borders slice, Borders bleed)
    {
        Name = name;
        _art = art;
        _frame = frame;
        Slice = slice;
        Bleed = bleed;
        Number = ++_lastNumber;
    }

    private Sprite(string name, Vector2 size, Func<Texture> create, bool isGenerated)
    {
        Name = name;
        _bitmap = new Lazy<Texture>(create);
        _isGenerated = isGenerated;
        _frame = SKRect.Create(size.x, size.y);
        Number = ++_lastNumber;
    }

    public string Name { get; }

    /// <summary>Size in canvas units, without the bleed.</summary>
    public Vector2 Size => new(FullSize.x - Bleed.Horizontal, FullSize.y - Bleed.Vertical);

    /// <summary>The image's area without the bleed, at one pixel per unit, from the lower left.</summary>
    public Rect TextureRect => new(new Vector2(Bleed.Left, Bleed.Bottom), Size);

    public bool IsSliced => Slice != default;

    internal Borders Slice { get; }

    internal Borders Bleed { get; }

    internal int Number { get; }

    /// <summary>The pixels of a bitmap sprite; null for an SVG image.</summary>
    internal Texture? Bitmap => _bitmap?.Value;

    internal Vector2 FullSize => new(_frame.Width, _frame.Height);

    /// <summary>
    /// Returns the sprite with that file name, without the extension. A missing or damaged one is logged once and shows as a crossed box.
    /// </summary>
    public static Sprite Load(string name)
    {
        if (!Loaded.TryGetValue(name, out var sprite))
            Loaded[name] = sprite = Read(name);

        return sprite;
    }

    /// <summary>Creates a sprite from the text of an SVG document.</summary>
    public static Sprite FromSvg(string name, string svg)
    {
        using var root = XmlReader.Create(new StringReader(svg), new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
        root.MoveToContent();
        var slice = Borders.Parse(root.GetAttribute("data-slice"));
        var bleed = Borders.Parse(root.GetAttribute("data-bleed"));
        var art = new SKSvg().FromSvg(svg) ?? throw new FormatException("it has no image");
        return new Sprite(name, art, art.CullRect, slice, bleed);
    }

    /// <summary>
    /// Creates a sprite whose texture is generated on a background thread when it is first drawn or preloaded, and shows once it is ready.
    /// </summary>
    public static Sprite FromTexture(string name, Vector2 size, Func<Texture> create) => new(name, size, create, isGenerated: true);

    /// <summary>Decodes or generates the bitmap now, before the first frame that draws it. Thread-safe.</summary>
    public void Preload() => _ = Bitmap;

    /// <summary>
    /// Returns whether the sprite can be drawn without a stall. The first call for a texture that isn't generated yet starts that in the
    /// background.
    /// </summary>
    internal bool TryPrepare()
    {
        if (!_isGenerated || _bitmap!.IsValueCreated)
            return true;

        if (!_isRequested)
        {
            _isRequested = true;
            _lastGeneration = _lastGeneration.ContinueWith(_ => Generate(), TaskScheduler.Default);
        }

        _isAnyMissing = true;
        return false;
    }

    /// <summary>Waits for the textures that the frames up to now couldn't show yet. Returns false if there were none.</summary>
    internal static bool WaitForMissing()
    {
        if (!_isAnyMissing)
            return false;

        _lastGeneration.Wait();
        _isAnyMissing = false;
        return true;
    }

    /// <summary>Returns the colour of a pixel in the coordinates of <see cref="TextureRect"/>; transparent outside the image.</summary>
    public Color PixelAt(int x, int y)
    {
        var (width, height) = ((int)MathF.Ceiling(FullSize.x), (int)MathF.Ceiling(FullSize.y));
        if (x < 0 || y < 0 || x >= width || y >= height)
            return Color.Clear;

        return (_pixels ??= ReadPixels(width, height))[y * width + x];
    }

    /// <summary>Rasterizes the sprite to a PNG file of the given width in pixels.</summary>
    public void SavePng(string path, int width)
    {
        using var bitmap = new SKBitmap(width, (int)MathF.Round(width * _frame.Height / _frame.Width));
        using (var canvas = new SKCanvas(bitmap))
            Paint(canvas, 0, 0, bitmap.Width, bitmap.Height);

        using var file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    internal void Paint(SKCanvas canvas, int x, int y, int width, int height)
    {
        canvas.Save();
        canvas.ClipRect(SKRect.Create(x, y, width, height));
        canvas.Translate(x, y);
        canvas.Scale(width / _frame.Width, height / _frame.Height);
        canvas.Translate(-_frame.Left, -_frame.Top);
        if (Bitmap is { } bitmap)
            PaintBitmap(canvas, bitmap);
        else
            canvas.DrawPicture(_art);
        canvas.Restore();
    }

    private static Sprite Read(string name)
    {
        var path = ContentFiles.PathOf(Folder, name + ".svg");
        try
        {
            var jpeg = Path.ChangeExtension(path, "jpg");
            return File.Exists(jpeg) ? FromJpeg(name, jpeg) : FromSvg(name, File.ReadAllText(path));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[UI] art \"{name}\" is missing: put {name}.svg into content/{Folder}");
        }
        catch (Exception exception)
        {
            Log.Error($"[UI] art \"{name}\" can't be read: {exception.Message}");
        }

        return FromSvg(name, MissingArt);
    }

    private static Sprite FromJpeg(string name, string path)
    {
        using var codec = SKCodec.Create(path) ?? throw new FormatException("it is no JPEG file");
        return new Sprite(name, new Vector2(codec.Info.Width, codec.Info.Height), () => Texture.FromFile(path), isGenerated: false);
    }

    private void Generate()
    {
        try
        {
            Preload();
        }
        catch (Exception exception)
        {
            Log.Error($"[UI] the image \"{Name}\" can't be generated: {exception}");
        }
    }

    private void PaintBitmap(SKCanvas canvas, Texture bitmap)
    {
        var format = new SKImageInfo(bitmap.Width, bitmap.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var image = SKImage.FromPixelCopy(format, bitmap.Pixels);
        canvas.Scale(1f, -1f, 0f, _frame.MidY); // a texture's first row is its lowest
        // Interpolated mipmaps would take several times as long.
        canvas.DrawImage(image, _frame, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest));
    }

    private const string MissingArt =
        """
        <svg xmlns="http://www.w3.org/2000/svg" width="64" height="64">
        <path d="M2 2H62V62H2ZM2 2L62 62M62 2L2 62" fill="none" stroke="#FF4657" stroke-width="4"/>
        </svg>
        """;

    private Color[] ReadPixels(int width, int height)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
            Paint(canvas, 0, 0, width, height);

        var pixels = new Color[width * height];
        for (var i = 0; i < pixels.Length; i++)
        {
            var pixel = bitmap.GetPixel(i % width, height - 1 - i / width);
            pixels[i] = new Color(pixel.Red / 255f, pixel.Green / 255f, pixel.Blue / 255f, pixel.Alpha / 255f);
        }

        return pixels;
    }

    /// <summary>Widths along the four edges, in canvas units.</summary>
    internal readonly record struct Borders(float Left, float Top, float Right, float Bottom)
    {
        public float Horizontal => Left + Right;

        public float Vertical => Top + Bottom;

        public static Borders operator *(Borders borders, float scale) =>
            new(borders.Left * scale, borders.Top * scale, borders.Right * scale, borders.Bottom * scale);

        public static Borders Parse(string? text)
        {
            if (string.IsNullOrWhiteSpace(text))
                return default;

            var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var numbers = Array.ConvertAll(parts, part => float.Parse(part, CultureInfo.InvariantCulture));
            return numbers.Length switch
            {
                1 => new Borders(numbers[0], numbers[0], numbers[0], numbers[0]),
                4 => new Borders(numbers[0], numbers[1], numbers[2], numbers[3]),
                _ => throw new FormatException($"\"{text}\" is not a valid border: write one number or four (left, top, right, bottom)")
            };
        }
    }
}
