using Vek.Simulation.Characters;
using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

/// <summary>The characters that a shot has already hit. The list is allocated lazily, because most shots never need it.</summary>
public sealed class VictimContainer
{
    private List<int>? _characterIds;

    public void Add(int victimCharacterId) => (_characterIds ??= []).Add(victimCharacterId);

    public void Clear() => _characterIds?.Clear();

    public bool Contains(int characterId) => _characterIds != null && _characterIds.Contains(characterId);

    public bool Contains(Fixture fixture) => fixture.Owner is Character character && Contains(character.CharacterId);

    public override string ToString() =>
        _characterIds == null ? "No victims" : "victimIds = " + string.Concat(_characterIds.Select(id => id + ";"));
}
