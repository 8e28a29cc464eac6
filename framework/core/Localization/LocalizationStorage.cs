using Vek.Core.Configuration;

namespace Vek.Core.Localization;

/// <summary>The loaded language file: translations by key. Keys include their square brackets.</summary>
public class LocalizationStorage : SyncSingleConfigStorage<Dictionary<string, string>>;
