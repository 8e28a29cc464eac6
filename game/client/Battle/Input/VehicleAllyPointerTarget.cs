using Grimtread.Client.Battle.Characters;

namespace Grimtread.Client.Battle.Input;

/// <summary>A vehicle that gets a pointer at the edge of the screen.</summary>
public sealed record VehicleAllyPointerTarget(StandardCharacterBehaviour Behaviour);
