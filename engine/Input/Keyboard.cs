using System.Runtime.InteropServices;

namespace Vek.Engine.Input;

/// <summary>
/// The keys in this frame, and the text that was typed with them. Tests press keys with the methods below; they show in the next frame.
/// </summary>
public static class Keyboard
{
    private static readonly HashSet<Key> Down = [];
    private static readonly List<Key> Pressed = [];
    private static readonly List<Key> Struck = [];
    private static readonly List<Key> Released = [];
    private static readonly List<Key> ToPress = [];
    private static readonly List<Key> ToRelease = [];
    private static readonly List<char> Typed = [];
    private static readonly List<char> ToType = [];

    /// <summary>The characters of this frame, in order; accents and capitals are worked out already.</summary>
    public static ReadOnlySpan<char> Text => CollectionsMarshal.AsSpan(Typed);

    /// <summary>Keys that went down in this frame, or repeat because they are held, in order: for writing, not for playing.</summary>
    public static ReadOnlySpan<Key> Strokes => CollectionsMarshal.AsSpan(Struck);

    public static bool IsDown(Key key) => Down.Contains(key);

    /// <summary>The key went down in this frame.</summary>
    public static bool WasPressed(Key key) => Pressed.Contains(key);

    public static bool WasReleased(Key key) => Released.Contains(key);

    /// <summary>A key that is down already repeats.</summary>
    public static void Press(Key key) => ToPress.Add(key);

    public static void Release(Key key) => ToRelease.Add(key);

    public static void Type(string text) => ToType.AddRange(text);

    internal static void BeginFrame()
    {
        Pressed.Clear();
        Struck.Clear();
        Released.Clear();
        Typed.Clear();
        Typed.AddRange(ToType);
        ToType.Clear();
        foreach (var key in ToPress)
        {
            Struck.Add(key);
            if (Down.Add(key))
                Pressed.Add(key);
        }

        ToPress.Clear();
        for (var i = ToRelease.Count - 1; i >= 0; i--)
        {
            if (Pressed.Contains(ToRelease[i]))
                continue; // pressed and released between two frames: it is down for one of them

            if (Down.Remove(ToRelease[i]))
                Released.Add(ToRelease[i]);

            ToRelease.RemoveAt(i);
        }
    }

    internal static void Reset()
    {
        Down.Clear();
        Pressed.Clear();
        Struck.Clear();
        Released.Clear();
        ToPress.Clear();
        ToRelease.Clear();
        Typed.Clear();
        ToType.Clear();
    }
}
