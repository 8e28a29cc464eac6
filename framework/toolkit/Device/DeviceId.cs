using System.Security.Cryptography;
using Vek.Engine.Device;
using Vek.Engine.Storage;

namespace Vek.Toolkit.Device;

/// <summary>Tells this device from all others, for as long as its stored settings survive.</summary>
public static class DeviceId
{
    private const string GlyphRange = "QWERTYUIOPASDFGHJKLZXCVBNMqwertyuiopasdfghjklzxcvbnm0123456789";
    private const string StorageKey = "_uniq_device_id_";
    private const int Length = 32;

    // What many devices report alike.
    private static readonly string[] Invalid =
    [
        "",
        "00000000000000000000000000000000",
        "cd9e459ea708a948d5c2f5a6ca8838cf",
        "21371d265b5711b289344b479f583909",
        "a739e25e1b02fac2c9d8f5d10fbc8856",
        "5284047f4ffb4e04824a2fd1d1f0cd62",
    ];

    /// <summary>The platform's identifier, or one that was made here once when the platform has none of its own.</summary>
    public static string Value
    {
        get
        {
            if (!Invalid.Contains(DeviceInfo.UniqueId))
                return DeviceInfo.UniqueId;

            if (!StoredSettings.Has(StorageKey))
            {
                StoredSettings.SetText(StorageKey, GenerateUid());
                StoredSettings.Save();
            }

            return StoredSettings.GetText(StorageKey);
        }
    }

    /// <summary>Drawn from the system's secure source: who guesses an identifier could log in with it.</summary>
    public static string GenerateUid() => RandomNumberGenerator.GetString(GlyphRange, Length);
}
