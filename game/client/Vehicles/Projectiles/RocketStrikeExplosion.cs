namespace Grimtread.Client.Vehicles.Projectiles;

// SHELL(vehicles)
public sealed class RocketStrikeExplosion : Explosion;
