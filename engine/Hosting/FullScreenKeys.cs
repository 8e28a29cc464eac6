using SDL;
using Vek.Engine.Input;

namespace Vek.Engine.Hosting;

/// <summary>Recognises F11 and Alt+Enter, which switch to full screen and back, and keeps them from the game.</summary>
internal sealed class FullScreenKeys
{
    private readonly HashSet<Key> _taken = [];

    /// <summary>Returns whether the event belongs to one of these keys, so that nothing else may react to it.</summary>
    /// <param name="isPressed">Whether the player has just pressed the key: a held one repeats.</param>
    public bool Take(in SDL_KeyboardEvent e, out bool isPressed)
    {
        var key = (Key)e.scancode;
        isPressed = e.down && !e.repeat && IsShortcut(key, e.mod);
        if (isPressed)
            _taken.Add(key);

        // Alt may be up before Enter, which must not submit a text then.
        return e.down ? _taken.Contains(key) : _taken.Remove(key);
    }

    private static bool IsShortcut(Key key, SDL_Keymod modifiers) =>
        key == Key.F11 || (key is Key.Enter or Key.KeypadEnter && (modifiers & SDL_Keymod.SDL_KMOD_ALT) != 0);
}
