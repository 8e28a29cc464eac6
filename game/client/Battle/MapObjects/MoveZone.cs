using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.MapObjects;

/// <summary>Marks soft ground. Vehicles recognise it by the collider layer of the same name and slow down inside.</summary>
public sealed class MoveZone : Component;
