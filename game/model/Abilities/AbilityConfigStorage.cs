using Vek.Core.Configuration;

namespace Grimtread.Model.Abilities;

public sealed class AbilityConfigStorage : SyncDictionaryConfigStorage<AbilityConfig.Identifier, AbilityConfig>
{
    /// <summary>Returns a copy of an ability's config for the default user category.</summary>
    public static AbilityConfig? GetAbilityConfig(AbilityConfig.Identifier identifier) =>
        Application.Get<AbilityConfigStorage>().GetCopyOfConfig(identifier);
}
