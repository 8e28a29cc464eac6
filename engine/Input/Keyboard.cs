using System.Runtime.InteropServices;

namespace Vek.Engine.Input;

/// <summary>The keys in this frame and the text typed with them. Injected presses, releases and text appear in the next frame.</summary>
public static class Keyboard
{
    private static readonly ButtonStates<Key> Keys = new();
    private static readonly HashSet<Key> Held = [];
    private static readonly List<KeyStroke> FrameStrokes = [];
    private static readonly List<KeyStroke> QueuedStrokes = [];
    private static readonly List<char> FrameText = [];
    private static readonly List<char> QueuedText = [];

    /// <summary>The characters typed in this frame, in order, with accents and capitals applied.</summary>
    public static ReadOnlySpan<char> Text => CollectionsMarshal.AsSpan(FrameText);

    /// <summary>
    /// Key presses of this frame in order, including auto-repeats, with letters as printed on the player's keyboard. For text editing, not
    /// for game controls.
    /// </summary>
    public static ReadOnlySpan<KeyStroke> Strokes => CollectionsMarshal.AsSpan(FrameStrokes);

    /// <summary>Whether any key went down in this frame, so that the strokes are not just auto-repeats.</summary>
    public static bool HasNewPress => Keys.HasNewPress();

    public static bool IsDown(Key key) => Keys.IsDown(key);

    /// <summary>Whether the key went down in this frame.</summary>
    public static bool WasPressed(Key key) => Keys.WasPressed(key);

    public static bool WasReleased(Key key) => Keys.WasReleased(key);

    /// <summary>Injects a key press. Pressing a key that is already down counts as an auto-repeat.</summary>
    /// <param name="key">The key's position.</param>
    /// <param name="letter">The letter printed on it, if it differs from the US layout.</param>
    public static void Press(Key key, Key? letter = null)
    {
        Keys.Enqueue(key, isDown: true);
        Held.Add(key);
        QueuedStrokes.Add(new KeyStroke(
            letter ?? key,
            HasControl: Held.Contains(Key.LeftControl) || Held.Contains(Key.RightControl),
            HasShift: Held.Contains(Key.LeftShift) || Held.Contains(Key.RightShift),
            TextIndex: QueuedText.Count));
    }

    public static void Release(Key key)
    {
        Keys.Enqueue(key, isDown: false);
        Held.Remove(key);
    }

    public static void Type(string text) => QueuedText.AddRange(text);

    internal static void BeginFrame()
    {
        Keys.BeginFrame();
        Flush(QueuedStrokes, FrameStrokes);
        Flush(QueuedText, FrameText);
    }

    internal static void Reset()
    {
        Keys.Reset();
        Held.Clear();
        FrameStrokes.Clear();
        QueuedStrokes.Clear();
        FrameText.Clear();
        QueuedText.Clear();
    }

    private static void Flush<T>(List<T> queued, List<T> frame)
    {
        frame.Clear();
        frame.AddRange(queued);
        queued.Clear();
    }
}
