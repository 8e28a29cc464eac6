using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI;

/// <summary>
/// Routes Escape to the front-most showing window that has a handler, and to no other. A handler without an action swallows the key.
/// </summary>
public sealed class BackKeyHandler : Component
{
    private static readonly List<BackKeyHandler> Enabled = [];

    // Closing a window moves the next one to the front within the same frame; it must not get the same key release.
    private bool _isInFront;

    /// <summary>Whether a window that takes the key is showing, and so waits for the player.</summary>
    public static bool IsAnyShowing
    {
        get
        {
            foreach (var handler in Enabled)
            {
                if (handler.IsShowing)
                    return true;
            }

            return false;
        }
    }

    public Action? Pressed { get; set; }

    /// <summary>A predicate that swallows the key while it returns true.</summary>
    public Func<bool>? IsBlocked { get; set; }

    private bool IsShowing => Get<Window>()?.IsShowing() != false;

    protected override void OnEnabled() => Enabled.Add(this);

    protected override void OnDisabled()
    {
        Enabled.Remove(this);
        _isInFront = false;
    }

    protected override void OnUpdate() => _isInFront = Keyboard.WasReleased(Key.Escape) && FindFront() == this;

    protected override void OnLateUpdate()
    {
        if (_isInFront && IsBlocked?.Invoke() != true)
            Pressed?.Invoke();
    }

    private static BackKeyHandler? FindFront() => Enabled
        .Where(static handler => handler.IsShowing)
        .MaxBy(handler => handler.Transform.SiblingIndex);
}
