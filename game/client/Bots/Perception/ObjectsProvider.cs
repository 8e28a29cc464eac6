/*
 * Gives a bot its view of the battle's objects, measured from its own position. Characters come
 * from the list handed to the constructor and collectables from the engine on each read, while
 * control points and the death area are looked up on demand and kept once found. Bases are
 * searched for once, during construction. The collectable and box searches combine a nearest
 * search with the safe-area test, which rests on the distance to the death area's edge.
 */
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Bots.Characters;
using Grimtread.Model;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Battle.DeathAreas;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Messages;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Client;
using Vek.Simulation.Collectables;
using Vek.Simulation.Entities;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Bots.Perception;

public sealed class ObjectsProvider : IObjectsProvider
{
    private const float SafeMargin = 3;

    private readonly IBotEnvironment _botEnvironment;
    private readonly bool _hasDeathArea;
    private readonly bool _isControlSectors;
    /// <summary>
    /// Stays null in modes without a death area, and in the others until the entity is first found.
    /// </summary>
    private DeathArea? _deathArea;
    /// <summary>
    /// Searched for again on each read while empty. Once filled, the list is kept and not searched
    /// for again.
    /// </summary>
    private List<IEntityBehaviour> _controlPoints = [];

    public ObjectsProvider(IBotEnvironment botEnvironment, IReadOnlyList<ICharacter> characters)
    {
        _botEnvironment = botEnvironment;
        AllCharacters = characters;
        _hasDeathArea = botEnvironment.GameMode.IsDeathAreaNeeded();
        _isControlSectors = botEnvironment.GameMode is GameMode.ControlSectors or GameMode.ControlSectorsTutorial;
        // This calls GetSelf, so in this mode the bot's character and the base views must exist
        // before the provider is created.
        if (botEnvironment.GameMode == GameMode.BaseDestroy)
            FindBases();
    }

    public IReadOnlyList<ICharacter> AllCharacters { get; }

    public IReadOnlyList<CollectableItem> Resources => OrvaneEngine.Instance.GetCollectableItems();

    public BotBase? EnemyBase { get; private set; }

    public BotBase? OwnBase { get; private set; }

    public IReadOnlyList<IEntityBehaviour> ControlPointBehaviours
    {
        get
        {
            // Entities may be replicated after the characters.
            if (_isControlSectors && _controlPoints.Count == 0)
                _controlPoints = EntityManager.Instance.GetBehaviours(static behaviour => behaviour.Entity is ControlPoint);

            return _controlPoints;
        }
    }

    public CollectableItem? GetNearestResource(float range = float.MaxValue) => FindNearestResource(range, null);

    public CollectableItem? GetNearestPowerUp() => GetNearestResource();

    public CollectableItem? GetNearestHealthSource() => FindNearestResource(float.MaxValue, static item => item.IsHealth);

    public CollectableItem? GetNearestBoosterSource() => FindNearestResource(float.MaxValue, static item => item.IsBooster);

    public CollectableItem? GetNearestPointsSource() => FindNearestResource(float.MaxValue, static item => item.IsPoints);

    /// <summary>
    /// The common search behind the collectable getters. A null condition accepts all kinds, and
    /// null is returned when no item qualifies.
    /// </summary>
    public CollectableItem? FindNearestResource(float range, Predicate<CollectableItem>? condition)
    {
        var items = Resources;
        var search = new NearestSearch<CollectableItem>(_botEnvironment.GetSelf().Position, range);
        for (var i = 0; i < items.Count; i++)
        {
            var item = items[i];
            // IsNearer must be the last measurement before Accept, which takes over its distance;
            // the safe-area test does not disturb it.
            if (condition?.Invoke(item) != false && search.IsNearer(item.Position) && IsInSafeArea(item.Position))
                search.Accept(item);
        }

        return search.Best;
    }

    public ICharacter? GetNearestPowerUpBox(float range = float.MaxValue)
    {
        // Unlike the collectable searches, this one copes with a bot that has no active character.
        if (_botEnvironment.ActiveCharacter is not { } self)
            return null;

        var search = new NearestSearch<ICharacter>(self.Position, range);
        for (var i = 0; i < AllCharacters.Count; i++)
        {
            var box = AllCharacters[i];
            if (box.Type == ViewType.Container && search.IsNearer(box.Position) && IsInSafeArea(box.Position))
                search.Accept(box);
        }

        return search.Best;
    }

    /// <summary>
    /// Ignores the safe area, so a point outside it can be returned. Null when no point is known.
    /// </summary>
    public ControlPoint? GetNearestControlPoint()
    {
        var behaviours = ControlPointBehaviours;
        var search = new NearestSearch<ControlPoint>(_botEnvironment.GetSelf().Position, float.MaxValue);
        for (var i = 0; i < behaviours.Count; i++)
        {
            if (behaviours[i].Entity is ControlPoint point && search.IsNearer(point.Position))
                search.Accept(point);
        }

        return search.Best;
    }

    public ControlPointProximity GetControlPointProximity()
    {
        // The root allows a direct comparison with the plain ranges. Without a point the largest
        // float falls through to TooFar.
        var distance = GetNearestControlPoint() is { } point ? MathF.Sqrt(_botEnvironment.SqrDistanceTo(point.Position)) : float.MaxValue;
        if (distance > _botEnvironment.BotBehaviourConfig.ViewRange)
            return ControlPointProximity.TooFar;

        return distance > _botEnvironment.BotBehaviourConfig.NearRange
            ? ControlPointProximity.InViewRange
            : ControlPointProximity.InNearRange;
    }

    public float DistanceToDeathArea(Vector2 position)
    {
        // The lookup is repeated until the entity turns up; meanwhile the distance is the largest
        // float and all positions count as inside the safe area.
        if (_hasDeathArea)
            _deathArea ??= (DeathArea?)EntityManager.Instance.GetEntity(static entity => entity is DeathArea);

        // The area is a circle around the origin: with a radius of 50, a position 40 from the
        // origin gives 10, and one at 55 gives -5.
        return _deathArea == null ? float.MaxValue : _deathArea.Radius - position.Length;
    }

    /// <summary>
    /// The margin itself is excluded: with a radius of 50, a position 47 from the origin is not in
    /// the safe area, but one at 46 is.
    /// </summary>
    public bool IsInSafeArea(Vector2 position) => DistanceToDeathArea(position) > SafeMargin;

    private void FindBases()
    {
        var self = _botEnvironment.GetSelf();
        foreach (var view in CharacterObjectManager.Instance.Characters.Where(view => view.CharacterType == ViewType.Radar))
        {
            // If several views fall on the same side, the last one wins.
            if (view.Character.TeamIndex == self.TeamIndex)
                OwnBase = new BotBase(view);
            else
                EnemyBase = new BotBase(view);
        }

        // A missing base is accepted without an error only when the opponent is known to be an
        // NPC; an unknown owner or opponent still logs one. The properties stay null in either
        // case.
        if ((OwnBase == null || EnemyBase == null) && OwnerManager.Instance.GetOwner(self.OwnerId)?.GetOpponent()?.IsNpc != true)
            Log.Error("ai object provider :: can not find enemy or own base");
    }
}
