namespace Grimtread.Client.Vehicles.Projectiles;

public sealed class RocketStrikeExplosion : ScaledExplosion;
