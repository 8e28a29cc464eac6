namespace Vek.Engine.Input;

/// <summary>
/// Turns queued presses and releases into per-frame states. A button changes at most once a frame and later changes wait, so a click
/// that begins and ends between two frames is down for one frame and released in the next.
/// </summary>
internal sealed class ButtonStates<T>
    where T : struct, Enum
{
    private readonly List<(T Button, bool IsDown)> _queued = [];
    private readonly HashSet<T> _down = [];
    private readonly HashSet<T> _changed = [];

    public bool IsDown(T button) => _down.Contains(button);

    public bool WasPressed(T button) => _changed.Contains(button) && IsDown(button);

    public bool WasReleased(T button) => _changed.Contains(button) && !IsDown(button);

    public bool HasNewPress()
    {
        foreach (var button in _changed)
        {
            if (IsDown(button))
                return true;
        }

        return false;
    }

    public void Enqueue(T button, bool isDown) => _queued.Add((button, isDown));

    public void BeginFrame()
    {
        _changed.Clear();
        var waiting = 0;
        for (var i = 0; i < _queued.Count; i++)
        {
            var (button, isDown) = _queued[i];
            if (_changed.Contains(button))
                _queued[waiting++] = _queued[i];
            else if (isDown ? _down.Add(button) : _down.Remove(button))
                _changed.Add(button);
        }

        _queued.RemoveRange(waiting, _queued.Count - waiting);
    }

    public void Reset()
    {
        _queued.Clear();
        _down.Clear();
        _changed.Clear();
    }
}
