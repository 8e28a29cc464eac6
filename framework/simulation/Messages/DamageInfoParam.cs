/*
 * Describes a single hit inside a GameInfoEvent; the ammo and the damaging character are optional,
 * so readers must handle a hit that names neither.
 */
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>One hit that a character took.</summary>
public sealed class DamageInfoParam : InfoParam
{
    public readonly IntParam VictimCharacterId = new();
    public readonly ShortParam Damage = new();
    public readonly BoolParam IsDeadly = new();
    public readonly ShortParam AmmoId = new(isOptional: true);
    public readonly IntParam DamagerCharacterId = new(isOptional: true);
    public readonly ByteParam DamageType = new();
}
