namespace Grimtread.Client.Hud.Controls;

/// <summary>Records which finger each joystick holds, so that no two take the same one.</summary>
public static class JoystickInputKeeper
{
    private static readonly Dictionary<Joystick, int> Fingers = [];

    /// <param name="id">The finger, or null to clear the joystick's entry.</param>
    public static void RegisterTouch(Joystick joystick, int? id)
    {
        if (id is { } finger)
            Fingers[joystick] = finger;
        else
            Unregister(joystick);
    }

    public static void Unregister(Joystick joystick) => Fingers.Remove(joystick);

    public static int? GetTouchId(Joystick joystick) => Fingers.TryGetValue(joystick, out var id) ? id : null;

    public static bool IsTouchBusy(int id) => Fingers.ContainsValue(id);
}
