namespace Grimtread.Client.Vehicles.Projectiles;

public sealed class ExplosiveBulletHit : ScaledExplosion;
