/*
 * Records each team's summon score and the score required, as network events report them. The
 * observer lives from OnCreate to OnDestroy, and OnStart opens the widget for the battle.
 */
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Modes;
using Grimtread.Model.Messages;
using Vek.Network.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Modes;

/// <summary>Keeps each team's progress toward summoning its assistant.</summary>
public sealed class NpcAssistantController(BattleSession battle) : IGameModifierController
{
    private readonly Dictionary<byte, int> _summonScore = [];
    private readonly Dictionary<byte, int> _summonRequirement = [];
    private NetworkEventObserver<NpcAssistantEvent>? _scoreObserver;

    public IReadOnlyDictionary<byte, int> SummonScore => _summonScore;

    public IReadOnlyDictionary<byte, int> SummonRequirement => _summonRequirement;

    public void OnCreate() => _scoreObserver = new NetworkEventObserver<NpcAssistantEvent>(OnScore);

    public void OnStart() => UIManager.Instance.Show<NpcAssistantWidget>(battle);

    public void OnDestroy() => _scoreObserver?.Unsubscribe();

    private void OnScore(NpcAssistantEvent e)
    {
        // Teams absent from an event keep their last values. Both dictionaries are written
        // together and so hold the same keys, but a team not yet reported has no entry in either.
        foreach (var entry in e.Score.Params)
        {
            _summonScore[entry.TeamIndex.Value] = entry.Score.Value;
            _summonRequirement[entry.TeamIndex.Value] = entry.Require.Value;
        }
    }
}
