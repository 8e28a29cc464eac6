using System.Collections;
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Abilities;
using Vek.Engine.Hosting;
using Vek.Engine.Routines;
using Vek.Engine.Sound;

namespace Grimtread.Client.Vehicles.Abilities;

public sealed class PollutionExplosion() : LingeringExplosion(AbilityConfig.Identifier.Pollution);
