using Vek.Engine.Objects;
using Vek.Engine.UI.Pointers;

namespace Grimtread.Client.Hud.Controls;

/// <summary>Base of the HUD's press-and-hold controls, of which only one can be held at a time.</summary>
public abstract class BattlePointerHandler : Component, IPointerDown, IPointerUp
{
    private static BattlePointerHandler? _holder;

    /// <summary>Whether any handler holds the lock. A destroyed holder doesn't count.</summary>
    public static bool IsHaveLock => _holder.Exists();

    public bool IsCurLocker => IsHaveLock && _holder == this;

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        if (!IsHaveLock)
            _holder = this;
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        if (IsCurLocker)
            _holder = null;
    }
}
