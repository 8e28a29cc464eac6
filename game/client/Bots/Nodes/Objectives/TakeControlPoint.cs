/*
 * Chooses a control point on entry, and the inherited patrol drives to a reachable spot 2 to 4.5
 * away from it, or to the point itself if no spot is found. The target stays the same until the
 * next entry, even if the point is captured meanwhile.
 */
using Grimtread.Client.Battle.MapObjects.Sectors;
using Grimtread.Client.Bots.Nodes.Movement;
using Grimtread.Model;
using Vek.Core.Geometry;
using Vek.Simulation.Entities;

namespace Grimtread.Client.Bots.Nodes.Objectives;

/// <summary>Drives onto one of the three nearest control points that the team doesn't hold, or onto the last target.</summary>
public sealed class TakeControlPoint : PatrolPosition
{
    private const int MaxRandomSize = 3;

    private readonly List<Vector2> _pointsCandidates = [];
    private readonly Comparison<Vector2> _byDistance;
    private Vector2? _targetPosition;

    public TakeControlPoint(IBotEnvironment botEnvironment) : base(botEnvironment)
    {
        SearchRadius = new(2, 4.5f);
        // Squared distances give the same order as real ones.
        _byDistance = (a, b) => BotEnvironment.SqrDistanceTo(a).CompareTo(BotEnvironment.SqrDistanceTo(b));
    }

    protected override Vector2 ObjectivePosition => _targetPosition!.Value;

    public override void OnEnter()
    {
        // The base generates the move position from the target, so the choice comes first.
        UseNextControlPoint(Objects.ControlPointBehaviours);
        base.OnEnter();
    }

    protected override bool HasObjective() => _targetPosition != null;

    protected override Vector2 GenerateMovePosition() => FindReachablePointOrObjective("take control point");

    private void UseNextControlPoint(IReadOnlyList<IEntityBehaviour> points)
    {
        // In the tutorial the neutral points are left to the player.
        var skipsNeutral = BotEnvironment.GameMode == GameMode.ControlSectorsTutorial;
        _pointsCandidates.Clear();
        for (var i = 0; i < points.Count; i++)
        {
            if (points[i] is ControlPointBehaviour view && !view.HasBeenCaptured(Self.TeamIndex) && !(skipsNeutral && view.IsNeutral()))
                _pointsCandidates.Add(view.Point.Position);
        }

        // The previous target is kept. If there has never been one, it stays null and the node
        // fails.
        if (_pointsCandidates.Count == 0)
            return;

        _pointsCandidates.Sort(_byDistance);
        // The upper bound is exclusive: five candidates give index 0 to 2, two give 0 or 1.
        _targetPosition = _pointsCandidates[Random.Instance.Range(0, Math.Min(_pointsCandidates.Count, MaxRandomSize))];
    }
}
