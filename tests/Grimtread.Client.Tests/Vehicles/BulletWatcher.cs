using Grimtread.Client.Vehicles.Abilities;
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

    // A view starts at the muzzle and then catches up. At 60 frames a second it has until the second frame, and no less at higher rates.
    private const int LaunchMilliseconds = 16;

    // A bullet that a stall has kept from being shown for this long still flies visibly to its end.
    private const int MaxDelayMilliseconds = 100;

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

    /// <summary>
    /// The bullets that have ended. Left out are those whose target was destroyed by another shot, which can't hit any more.
    /// </summary>
    public IReadOnlyList<Track> Ended =>
        _tracks.FindAll(track => !track.Bullet.IsAlive && !track.HasLostTarget && (track.View == null || track.ViewEnd != null));

    public void Sample()
    {
        foreach (var track in _tracks)
        {
            if (track.Bullet.IsAlive || track.EndDistance == 0)
                FindEnd(track);

            if (track.View == null || track.ViewEnd != null)
                continue;

            if (track.Frames++ == 0)
            {
                track.ShownTimestamp = TimeInfo.GlobalTimestamp;
                track.IsLate = !track.Bullet.IsAlive || track.ShownTimestamp - track.Bullet.CreationTimestamp > MaxDelayMilliseconds;
            }
            else if (!track.IsLate && TimeInfo.GlobalTimestamp - track.ShownTimestamp >= LaunchMilliseconds)
            {
                track.Error = MathF.Max(track.Error, Vector2.Distance(track.View.Position2d, track.TruePosition));
            }
        }
    }

    public void Dispose() => _observer.Unsubscribe();

    private void OnView(AmmoBehaviourEvent e)
    {
        if (e.Status == AmmoBehaviourEvent.ObjectStatus.Setted)
        {
            var track = _tracks.FindLast(track => track.Bullet.AmmoId == e.Ammo.Ammo.AmmoId)!;
            track.View = e.Ammo;
            if (e.Ammo is ChainLightningBehaviour) // it has many trajectories
                _tracks.Remove(track);
        }
        else if (_tracks.Find(track => track.View == e.Ammo && track.ViewEnd == null) is { } track)
        {
            track.ViewEnd = e.Ammo.Transform.Position.ToVector2();
        }
    }

    private void FindEnd(Track track)
    {
        var bullet = track.Bullet;
        if (!bullet.IsCharacterTargetToHit || bullet.AmmoConfig.IsCharacterPiercing)
            track.EndDistance = FindWall(track);
        else if (_world.CharacterSystem.GetCharacterById(bullet.TargetCharacterId) is { } target)
            track.EndDistance = Vector2.Dot(target.Position - bullet.StartPosition, track.Direction);
        else
            track.HasLostTarget |= bullet.IsAlive;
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

        /// <summary>The largest distance between the view and the true position.</summary>
        public float Error { get; set; }

        public int Frames { get; set; }

        /// <summary>The server timestamp of the view's first frame, in milliseconds.</summary>
        public long ShownTimestamp { get; set; }

        /// <summary>True if the bullet had ended before its view was first shown, or the view is late for it.</summary>
        public bool IsLate { get; set; }

        /// <summary>The distance from the start to the wall, the target or the end of the range.</summary>
        public float EndDistance { get; set; }

        public bool HasLostTarget { get; set; }

        public Vector2 Direction => (bullet.FinishPosition - bullet.StartPosition).Normalized;

        public Vector2 TruePosition => At(bullet.AmmoConfig.Speed * (TimeInfo.GlobalTimestamp - bullet.CreationTimestamp) / 1000f);

        /// <summary>
        /// True if the view kept to the bullet and ended where it did; for a hit, at the target's near side or its centre.
        /// </summary>
        public bool IsShownTruly => Frames > 0 && Error <= MaxError && ViewEnd is { } end
            && (Vector2.Distance(end, At(EndDistance)) <= MaxError || Vector2.Distance(end, At(HitDistance)) <= MaxError);

        public override string ToString() =>
            $"{View} {Frames} frames, off by {Error}, ended at {ViewEnd} instead of {At(EndDistance)}, from {bullet.StartPosition}";

        private float HitDistance => bullet.IsCharacterTargetToHit || bullet.IsObstacleTargetToHit
            ? bullet.AmmoConfig.Speed * (bullet.HitTimestamp - bullet.CreationTimestamp) / 1000f
            : EndDistance;

        private Vector2 At(float distance) => bullet.StartPosition + Direction * MathF.Min(distance, EndDistance);
    }
}
