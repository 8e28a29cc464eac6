/*
 * Gives this lingering ability its own JSON type name; the settings are inherited.
 */
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

[Serializable]
[JsonType("perk_pl_config")]
public sealed class AbilityPollutionConfig : AbilityLingeringConfig;
