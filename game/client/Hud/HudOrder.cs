namespace Grimtread.Client.Hud;

/// <summary>Callback orders of the HUD's components. All of them project or pick with the camera, so they run after it.</summary>
internal static class HudOrder
{
    public const int AfterCamera = 100;

    /// <summary>The callback order of components that adjust what others have projected onto the screen.</summary>
    public const int AfterTracking = AfterCamera + 1;

    /// <summary>Enabling the ability stick sends an empty input, which a held fire stick must overwrite in the same frame.</summary>
    public const int AbilityIndicator = AfterCamera;

    public const int InputSource = AbilityIndicator + 1;

    public const int Joysticks = InputSource + 1;
}
