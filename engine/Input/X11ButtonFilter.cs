using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Vek.Engine.Input;

/// <summary>
/// Makes each press of a mouse button count once on X11, which reports it for the mouse and again for the pointer that all mice share. The
/// second report waits for the window manager, so after a short click it can look like another one. Only that one is used.
/// </summary>
internal static unsafe class X11ButtonFilter
{
    private const int GenericEvent = 35;
    private const int ButtonPress = 4;
    private const int ButtonRelease = 5;
    private const int RightButton = 3; // the wheel's notches follow, which the window library takes from the mouse alone
    private const int IsEmulated = 1 << 16;

    public static void Install() => SDL3.SDL_SetX11EventHook(&Mark, 0);

    /// <summary>Marks the mouse's own report as emulated: the window library then skips it, but not a pen's.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Mark(nint context, nint address)
    {
        var e = (Event*)address;
        if (e->Type == GenericEvent && e->Kind is (ButtonPress or ButtonRelease))
        {
            var button = e->Button;
            if (button->Device == button->Source && button->Number <= RightButton)
                button->Flags |= IsEmulated;
        }

        return true;
    }

    /// <summary>Xlib's XGenericEventCookie. Only events of the input extension come with data.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Event
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public int Extension;
        public int Kind;
        public uint Cookie;
        public ButtonEvent* Button;
    }

    /// <summary>The start of Xlib's XIDeviceEvent.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct ButtonEvent
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public int Extension;
        public int Kind;
        public nuint Time;
        public int Device;
        public int Source;
        public int Number;
        public nuint Root;
        public nuint Window;
        public nuint Child;
        public double RootX;
        public double RootY;
        public double X;
        public double Y;
        public int Flags;
    }
}
