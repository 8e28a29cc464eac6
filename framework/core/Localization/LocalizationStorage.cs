using Vek.Core.Configuration;

namespace Vek.Core.Localization;

/// <summary>The loaded language file: texts by their keys, square brackets included.</summary>
public class LocalizationStorage : SyncSingleConfigStorage<Dictionary<string, string>>;
