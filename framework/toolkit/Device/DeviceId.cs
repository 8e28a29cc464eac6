using System.Security.Cryptography;
using Vek.Engine.Device;
using Vek.Engine.Storage;

namespace Vek.Toolkit.Device;

/// <summary>A unique device identifier, stable for as long as the stored settings are kept.</summary>
public static class DeviceId
{
    private const string GlyphRange = "QWERTYUIOPASDFGHJKLZXCVBNMqwertyuiopasdfghjklzxcvbnm0123456789";
    private const string StorageKey = "_uniq_device_id_";
    private const int Length = 32;

    // Placeholder IDs that many devices share.
    private static readonly string[] Invalid =
    [
        "",
        "00000000000000000000000000000000",
        "cd9e459ea708a948d5c2f5a6ca8838cf",
        "21371d265b5711b289344b479f583909",
        "a739e25e1b02fac2c9d8f5d10fbc8856",
        "5284047f4ffb4e04824a2fd1d1f0cd62",
    ];

    /// <summary>The platform's device ID or, if that isn't unique, a generated and stored one.</summary>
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

    /// <summary>Generates an ID with a cryptographic generator, because anyone who guesses it could log in with it.</summary>
    public static string GenerateUid() => RandomNumberGenerator.GetString(GlyphRange, Length);
}
