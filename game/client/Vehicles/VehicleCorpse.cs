using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles;

// SHELL(vehicles)
public sealed class VehicleCorpse : Component;
