using Vek.Simulation.Characters;
using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

/// <summary>Whom a shot has hit already. Most shots hit once and never need the list.</summary>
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
