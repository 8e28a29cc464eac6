using Grimtread.Client.Battle.Characters;
using Vek.Engine.Physics;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>Counts the move zones that a view overlaps and keeps its <c>IsInMoveZone</c> flag.</summary>
public sealed class VehicleMoveZoneResolver(StandardCharacterBehaviour view)
{
    private int _counter;

    public bool IsInMoveZone => _counter > 0;

    public void Reset() => SetCounter(0);

    public void OnAreaEnter(Collider other) => Count(other, 1);

    public void OnAreaExit(Collider other) => Count(other, -1);

    private void Count(Collider other, int change)
    {
        if (other.Object.Layer == ClientConfig.Layer.MoveZone.Id)
            SetCounter(Math.Max(0, _counter + change)); // exits of a pooled view's previous life may come after the reset
    }

    private void SetCounter(int counter)
    {
        _counter = counter;
        view.IsInMoveZone = IsInMoveZone;
    }
}
