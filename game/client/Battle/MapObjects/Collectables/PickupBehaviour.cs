using System.Collections;
using Grimtread.Client.Battle.Characters;
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Battle.MapObjects.Collectables;

/// <summary>
/// The base of the views of pick-ups: they fly in along an arc, and on collection shrink away and play an effect on the collector.
/// </summary>
public abstract class PickupBehaviour : Component
{
    private const float ShrinkSeconds = 0.3f;
    private const float EffectSeconds = 1;

    public float MaxHeight = 3;
    public float FlyRotationDirectedAngle;

    /// <summary>The flight speed in units per second.</summary>
    public float FlySpeedDivider = 9;

    /// <summary>The visible item.</summary>
    public Transform Container = null!;

    /// <summary>The effect that follows the collector; inactive until then.</summary>
    public Transform CollectedContainer = null!;

    private StandardCharacterBehaviour? _collector;

    /// <summary>True once the flight to the item's position has ended.</summary>
    public bool IsSpawned { get; private set; }

    protected override void OnUpdate()
    {
        if (_collector.Exists() && _collector.IsAlive)
            CollectedContainer.Position = _collector.Position2d.ToVector3();
    }

    protected void FlyIn(Vector2 start) => StartRoutine(Fly(new ArcFlight(start.ToVector3(), Transform.Position, MaxHeight)));

    /// <summary>Plays the collection and destroys the view. Returns true when the collector is the local player's.</summary>
    protected bool Vanish(int collectorCharacterId)
    {
        _collector = CharacterObjectManager.Instance.GetCharacter(collectorCharacterId);
        StartRoutine(Shrink());
        if (_collector is not { IsHeroOwner: true })
            return false;

        _collector.Battle.ObjectFactory.SpawnResourceCollectedAudioEffect(_collector.Position2d.ToVector3());
        return true;
    }

    private IEnumerator Fly(ArcFlight flight)
    {
        Container.LocalRotation = flight.Heading(FlyRotationDirectedAngle);
        yield return flight.Fly(Container, FlySpeedDivider);
        IsSpawned = true;
    }

    private IEnumerator Shrink()
    {
        CollectedContainer.Object.SetActive(true);
        for (var time = 0f; time < ShrinkSeconds; time += FrameTime.Delta)
        {
            Container.LocalScale = Vector3.One * (1 - time / ShrinkSeconds);
            yield return null;
        }

        Container.Object.SetActive(false);
        yield return Wait.Seconds(EffectSeconds);
        Object.Destroy();
    }
}
