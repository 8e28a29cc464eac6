using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Projectiles;

public sealed class ExplosiveBulletHit : ScaledExplosion;
