/*
 * Takes its radius from the Pollution ability's lingering config.
 */
using Grimtread.Model.Abilities;

namespace Grimtread.Client.Vehicles.Abilities;

public sealed class PollutionExplosion() : LingeringExplosion(AbilityConfig.Identifier.Pollution);
