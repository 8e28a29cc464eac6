/*
 * Gives napalm its own JSON type name; the settings are inherited.
 */
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

[Serializable]
[JsonType("perk_napalm_config")]
public sealed class AbilityNapalmConfig : AbilityLingeringConfig;
