using Vek.Engine.Device;
using Vek.Engine.Storage;

namespace Grimtread.Client.Platform.Vibration;

/// <summary>The stored switch that turns vibration off.</summary>
public static class VibroSettings
{
    private const string Key = "vibro_disabled";

    public static bool IsDisabled
    {
        get => StoredSettings.GetInt(Key) == 1;
        set => StoredSettings.SetInt(Key, value ? 1 : 0);
    }

    /// <summary>Gives one short, weak vibration unless vibration is off.</summary>
    public static void Vibrate()
    {
        if (!IsDisabled)
            SystemServices.Vibrate();
    }
}
