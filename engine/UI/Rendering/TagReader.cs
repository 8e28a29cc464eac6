using System.Globalization;
using Vek.Engine.Drawing;

namespace Vek.Engine.UI.Rendering;

/// <summary>Parses rich-text tags and tracks the resulting style.</summary>
internal struct TagReader
{
    private const int MaxDepth = 8;

    private static readonly Dictionary<string, string> NamedColors = new()
    {
        ["white"] = "#FFFFFF",
        ["black"] = "#000000",
        ["red"] = "#FF0000",
        ["green"] = "#008000",
        ["blue"] = "#0000FF",
        ["yellow"] = "#FFEB04",
        ["orange"] = "#FF8000"
    };

    private static readonly Dictionary<string, string>.AlternateLookup<ReadOnlySpan<char>> ColorsByName =
        NamedColors.GetAlternateLookup<ReadOnlySpan<char>>();

    private readonly float _baseSize;
    private ValueStack<Color?> _outerColors;
    private ValueStack<float> _outerSizes;

    public TagReader(float baseSize) => _baseSize = Size = baseSize;

    public Color? Color { get; private set; }

    public float Size { get; private set; }

    public bool IsUnderlined { get; private set; }

    /// <summary>Parses the tag at the start of the text. An unknown tag has length 0 and is displayed literally.</summary>
    public Tag Read(ReadOnlySpan<char> text)
    {
        var end = text.IndexOf('>');
        if (end < 2)
            return default;

        var body = text[1..end];
        var length = end + 1;
        if (body.SequenceEqual("br"))
            return new Tag(length, IsLineBreak: true);

        if (body.StartsWith("sprite=") && short.TryParse(body[7..], NumberStyles.None, CultureInfo.InvariantCulture, out var sprite))
            return new Tag(length, Sprite: sprite);

        return ChangesStyle(body) ? new Tag(length) : default;
    }

    private bool ChangesStyle(ReadOnlySpan<char> body)
    {
        if (body.SequenceEqual("/color"))
        {
            Color = _outerColors.Pop(null);
        }
        else if (body.SequenceEqual("/size"))
        {
            Size = _outerSizes.Pop(_baseSize);
        }
        else if (body.SequenceEqual("u") || body.SequenceEqual("/u"))
        {
            IsUnderlined = body.Length == 1;
        }
        else if (body.StartsWith("color=") && TryReadColor(body[6..], out var color))
        {
            _outerColors.Push(Color);
            Color = color;
        }
        else if (body.StartsWith("size=") && TryReadSize(body[5..], out var size))
        {
            _outerSizes.Push(Size);
            Size = size;
        }
        else
        {
            return false;
        }

        return true;
    }

    private static bool TryReadColor(ReadOnlySpan<char> text, out Color color) =>
        Drawing.Color.TryParse(ColorsByName.TryGetValue(text, out var named) ? named : text, out color);

    private readonly bool TryReadSize(ReadOnlySpan<char> text, out float size)
    {
        var isShare = text.EndsWith("%");
        if (!float.TryParse(isShare ? text[..^1] : text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out size))
            return false;

        if (isShare)
            size *= _baseSize / 100f;

        return size is > 0f and < 1000f;
    }

    /// <param name="Length">The tag's length in chars; 0 if there is no tag.</param>
    /// <param name="Sprite">The index of the sprite to show, or -1.</param>
    internal readonly record struct Tag(int Length, short Sprite = -1, bool IsLineBreak = false);

    /// <summary>A fixed-size stack of the values to restore when tags close. Values nested too deeply are dropped.</summary>
    private struct ValueStack<T>
    {
        private Values _values;
        private int _count;

        public void Push(T value)
        {
            if (_count < MaxDepth)
                _values[_count] = value;

            _count++;
        }

        public T Pop(T outermost)
        {
            if (_count == 0)
                return outermost;

            _count--;
            return _count < MaxDepth ? _values[_count] : outermost;
        }

        [System.Runtime.CompilerServices.InlineArray(MaxDepth)]
        private struct Values
        {
            private T _first;
        }
    }
}
