using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Projectiles;

// SHELL(vehicles)
public class Explosion : Component;
