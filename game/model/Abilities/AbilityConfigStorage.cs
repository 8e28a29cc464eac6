using Vek.Core.Configuration;

namespace Grimtread.Model.Abilities;

public sealed class AbilityConfigStorage : SyncDictionaryConfigStorage<AbilityConfig.Identifier, AbilityConfig>
{
    /// <summary>The caller's own copy, as players of the default category have it.</summary>
    public static AbilityConfig? GetAbilityConfig(AbilityConfig.Identifier identifier) =>
        Application.Get<AbilityConfigStorage>().GetCopyOfConfig(identifier);
}
