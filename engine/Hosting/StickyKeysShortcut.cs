using System.Runtime.InteropServices;

namespace Vek.Engine.Hosting;

/// <summary>
/// Windows' shortcut for Sticky Keys: after five presses of Shift it asks whether to switch them on, even in the middle of a battle. Other
/// systems have none.
/// </summary>
internal sealed class StickyKeysShortcut
{
    private const uint GetStickyKeys = 0x3A;
    private const uint SetStickyKeys = 0x3B;
    private const int IsOn = 1;
    private const int HasShortcut = 4;
    private const uint UntilSignOut = 0;

    private bool _isDisabled;
    private StickyKeys? _original; // null unless the settings were changed

    /// <summary>Disables or restores the shortcut. Players who use Sticky Keys keep it. After a crash, signing in restores it.</summary>
    public void Apply(bool isDisabled)
    {
        if (isDisabled == _isDisabled || !OperatingSystem.IsWindows())
            return;

        _isDisabled = isDisabled;
        if (isDisabled)
            Disable();
        else
            Restore();
    }

    private void Disable()
    {
        var settings = new StickyKeys { Size = Marshal.SizeOf<StickyKeys>() };
        if (!Exchange(GetStickyKeys, settings.Size, ref settings, UntilSignOut) || (settings.Flags & (IsOn | HasShortcut)) != HasShortcut)
            return;

        _original = settings;
        settings.Flags &= ~HasShortcut;
        Exchange(SetStickyKeys, settings.Size, ref settings, UntilSignOut);
    }

    private void Restore()
    {
        if (_original is not { } settings)
            return;

        _original = null;
        Exchange(SetStickyKeys, settings.Size, ref settings, UntilSignOut);
    }

    [DllImport("user32", EntryPoint = "SystemParametersInfoW")]
    private static extern bool Exchange(uint action, int size, ref StickyKeys settings, uint duration);

    /// <summary>The system's STICKYKEYS.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct StickyKeys
    {
        public int Size;
        public int Flags;
    }
}
