using Grimtread.Client.Vehicles.Aiming;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Rooms;
using Vek.Simulation.Servers;
using Vek.Simulation.World;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Tests.Vehicles;

/// <summary>Compares the view of each bullet in an in-process battle with the room's bullet, frame by frame.</summary>
internal sealed class BulletWatcher : IDisposable
{
    private const float MaxError = 3;

    private readonly GameWorld _world =
        ApplicationWrapper.Applications[0].CurrentInstance!.ContextStorage.GetContextList<RoomContext>()[0].GameWorldComponent.GameWorld;

    private readonly List<Track> _tracks = [];
    private readonly EventObserver<AmmoBehaviourEvent> _observer;

    public BulletWatcher()
    {
        _world.AmmoSystem.OnAmmoCreated += ammo =>
        {
            if (ammo is Bullet bullet)
                _tracks.Add(new Track(bullet));
        };
        _observer = new EventObserver<AmmoBehaviourEvent>(OnView);
    }

    public IReadOnlyList<Track> Ended => _tracks.FindAll(track => !track.Bullet.IsAlive && (track.View == null || track.ViewEnd != null));

    public void Sample()
    {
        foreach (var track in _tracks)
        {
            if (!track.IsEndKnown)
                track.EndDistance = FindEnd(track);

            track.IsEndKnown = !track.Bullet.IsAlive;
            if (track.View == null || track.ViewEnd != null)
                continue;

            track.Frames++;
            track.Error = MathF.Max(track.Error, track.DistanceFromBullet(track.View.Position2d));
        }
    }

    public void Dispose() => _observer.Unsubscribe();

    private void OnView(AmmoBehaviourEvent e)
    {
        if (e.Status == AmmoBehaviourEvent.ObjectStatus.Setted)
            _tracks.FindLast(track => track.Bullet.AmmoId == e.Ammo.Ammo.AmmoId)!.View = e.Ammo;
        else if (_tracks.Find(track => track.View == e.Ammo && track.ViewEnd == null) is { } track)
            track.ViewEnd = e.Ammo.Transform.Position.ToVector2();
    }

    private float FindEnd(Track track)
    {
        var bullet = track.Bullet;
        if (!bullet.IsCharacterTargetToHit || bullet.AmmoConfig.IsCharacterPiercing)
            return FindWall(track);

        if (_world.CharacterSystem.GetCharacterById(bullet.TargetCharacterId) is { } target)
            return Vector2.Dot(target.Position - bullet.StartPosition, track.Direction);

        // Without its target the bullet flies on, unless this hit has destroyed it. A view that has just hit it can't know.
        return bullet.IsAlive && !track.IsShownTruly ? bullet.AmmoConfig.Range : track.EndDistance;
    }

    private static float FindWall(Track track)
    {
        var bullet = track.Bullet;
        var side = track.Direction.PerpendicularClockwise() * (bullet.BulletConfig.Width / 2);
        return new[] { -side, Vector2.Zero, side }.Min(edge =>
        {
            var start = bullet.StartPosition + edge;
            var finish = start + track.Direction * bullet.AmmoConfig.Range;
            return Vector2.Distance(start, LineOfFire.FindObstacle(start, finish) ?? finish);
        });
    }

    internal sealed class Track(Bullet bullet)
    {
        public Bullet Bullet => bullet;

        public BulletBehaviour? View { get; set; }

        /// <summary>The position at which the view ended, or null while it is shown.</summary>
        public Vector2? ViewEnd { get; set; }

        /// <summary>The largest distance between the view and the room's bullet.</summary>
        public float Error { get; set; }

        public int Frames { get; set; }

        /// <summary>The distance from the start to the wall, the target or the end of the range.</summary>
        public float EndDistance { get; set; }

        public bool IsEndKnown { get; set; }

        public Vector2 Direction => (bullet.FinishPosition - bullet.StartPosition).Normalized;

        /// <summary>
        /// True if the view kept to the bullet and ended where it did; for a hit, at the target's near side or its centre.
        /// </summary>
        public bool IsShownTruly => Frames > 0 && Error <= MaxError && ViewEnd is { } end && IsEnd(end);

        /// <summary>
        /// Returns the distance to where the bullet is by the clock. After a stall, the room itself may have moved it less far, and then
        /// that position counts too.
        /// </summary>
        public float DistanceFromBullet(Vector2 position)
        {
            var expected = At(DistanceAt(TimeInfo.GlobalTimestamp));
            var distance = Vector2.Distance(position, expected);
            var isRoomLate = Vector2.Distance(expected, bullet.Position) > MaxError;
            return isRoomLate ? MathF.Min(distance, Vector2.Distance(position, bullet.Position)) : distance;
        }

        public override string ToString() =>
            $"{View} {Frames} frames, off by {Error}, ended at {ViewEnd} instead of {At(EndDistance)}, from {bullet.StartPosition}";

        private bool IsEnd(Vector2 position) =>
            Vector2.Distance(position, At(EndDistance)) <= MaxError
            || (bullet.HitTimestamp > 0 && Vector2.Distance(position, At(DistanceAt(bullet.HitTimestamp))) <= MaxError)
            || Vector2.Distance(position, bullet.Position) <= MaxError;

        private float DistanceAt(long timestamp) => bullet.AmmoConfig.Speed * (timestamp - bullet.CreationTimestamp) / 1000f;

        private Vector2 At(float distance) => bullet.StartPosition + Direction * MathF.Min(distance, EndDistance);
    }
}
