/*
 * Binds the lingering explosion to the Napalm ability's config.
 */
using Grimtread.Model.Abilities;

namespace Grimtread.Client.Vehicles.Abilities;

public sealed class NapalmExplosion() : LingeringExplosion(AbilityConfig.Identifier.Napalm);
