/*
 * Keeps a target through PursuitTarget, refreshed by each HasObjective call, and drives to points
 * in a ring around it. The ring is recomputed from the config and the weapon range before each new
 * point.
 */
using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Bots.Nodes.Movement;
using Vek.Core.Geometry;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Bots.Nodes.Pursuit;

/// <summary>Circles the nearest visible enemy at a distance that suits the bot's weapon.</summary>
public class PursuitAndPatrolEnemy : PatrolPosition
{
    /// <summary>
    /// IsSuitable is virtual, so a subclass's override decides which characters qualify.
    /// </summary>
    public PursuitAndPatrolEnemy(IBotEnvironment botEnvironment) : base(botEnvironment) =>
        Target = new PursuitTarget(botEnvironment, IsSuitable, onlyVisible: true);

    protected PursuitTarget Target { get; }

    protected override Vector2 ObjectivePosition => Target.Position;

    protected override bool HasObjective() => Target.Refresh();

    protected override Vector2 GenerateMovePosition()
    {
        UpdateSearchRadius();
        return FindReachablePointOrObjective("pursuit enemy");
    }

    protected virtual bool IsSuitable(ICharacter character) => character.Type != ViewType.Radar;

    protected void UpdateSearchRadius()
    {
        var model = Config.Utility.PursuitAndPatrolEnemy;
        // With a ratio of 0.5, a range of 20 and a patrol maximum of 5, the ring runs from 10 to
        // 15.
        var distance = model.TargetProximityRatio * Self.Range;
        SearchRadius = new(distance, distance + model.PatrolRadius.Max);
    }
}
