using nkast.Aether.Physics2D;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics;
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Plane = nkast.Aether.Physics2D.Common.Vector2;
using PackageContact = nkast.Aether.Physics2D.Dynamics.Contacts.Contact;

namespace Vek.Engine.Physics;

/// <summary>The 2D physics world on the ground plane, and its ray casts.</summary>
public static class PhysicsSpace
{
    // Longer than any map, yet short enough for single precision.
    private const float MaxRayLength = 10_000f;

    // Shorter moves need no sweep: the shape itself covers them.
    private const float MinSweepDistance = 0.05f;

    private static readonly LiveList<Collider> Colliders = new();
    private static readonly LiveList<RigidBody> Bodies = new();
    private static readonly HashSet<ColliderPair> Ignored = [];
    private static readonly ContactTracker Touches = new();
    private static readonly List<RayHit> Hits = [];
    private static readonly List<Collider> Below = [];
    private static readonly RayCastReportFixtureDelegate CollectHit = OnRayHit;

    private static World _world = NewWorld();
    private static Vector3 _rayOrigin;
    private static Vector3 _rayDirection;
    private static float _rayLength;
    private static int _rayMask;
    private static bool _rayHitsTriggers;

    /// <summary>Disables or re-enables collisions between two colliders. The setting is cleared when either is disabled.</summary>
    public static void IgnorePair(Collider a, Collider b, bool doIgnore = true)
    {
        if (doIgnore)
            Ignored.Add(ColliderPair.Of(a, b));
        else
            Ignored.Remove(ColliderPair.Of(a, b));
    }

    /// <summary>Finds the nearest solid collider that a ray hits. The ray misses colliders that are above or below it.</summary>
    /// <param name="direction">Need not be normalized.</param>
    /// <param name="layerMask">From <see cref="PhysicsLayers.MaskOf"/>; all layers by default.</param>
    public static bool RayCast(Vector3 origin, Vector3 direction, out RayHit hit, int layerMask = -1, float length = float.PositiveInfinity)
    {
        Follow();
        Cast(origin, direction, layerMask, length, meetsTriggers: false);
        hit = Hits.Count > 0 ? Hits[0] : default;
        return Hits.Count > 0;
    }

    /// <summary>Appends all solid colliders that a ray hits to a list, nearest first.</summary>
    public static void RayCastAll(
        Vector3 origin, Vector3 direction, List<RayHit> hits, int layerMask = -1, float length = float.PositiveInfinity)
    {
        Follow();
        Cast(origin, direction, layerMask, length, meetsTriggers: false);
        hits.AddRange(Hits);
    }

    internal static void Join(EngineHost host)
    {
        host.AddSystem(FramePhase.FixedStep, static () => Bodies.Run(static body => body.RestoreSimulatedPose()), -100);
        host.AddSystem(FramePhase.FixedStep, Step, 100);
        host.AddSystem(FramePhase.Update, static () => Bodies.Run(static body => body.Interpolate()), -100);
    }

    internal static void Add(Collider collider)
    {
        Colliders.Add(collider);
        collider.Link.FindBody(_world);
    }

    internal static void Remove(Collider collider)
    {
        Colliders.Remove(collider);
        collider.Link.Leave(_world);
        if (Ignored.Count > 0)
            Ignored.RemoveWhere(pair => pair.A == collider || pair.B == collider);
    }

    internal static Body Add(RigidBody body)
    {
        Bodies.Add(body);
        return _world.CreateBody(bodyType: BodyType.Dynamic);
    }

    internal static void Remove(RigidBody body) => Bodies.Remove(body);

    /// <summary>Re-attaches the colliders under a rigid body that was just enabled or disabled.</summary>
    internal static void ReattachColliders(RigidBody body)
    {
        Below.Clear();
        body.Object.AllInChildren(Below, includeInactive: true);
        foreach (var collider in Below)
        {
            if (collider.IsOn)
                collider.Link.FindBody(_world);
            else
                collider.Link.Leave(_world); // destroyed with the body, which takes the shapes along
        }
    }

    internal static void RemoveBody(Body body) => _world.Remove(body);

    internal static void Reset()
    {
        Touches.Clear();
        Ignored.Clear();
        _world = NewWorld();
    }

    private static World NewWorld()
    {
        Settings.ContinuousPhysics = false; // it allocates, and nothing here is thin enough to drive through within a step
        var world = new World(Plane.Zero);
        world.ContactManager.ContactFilter = static (a, b) => LayersCollide((Collider)a.Tag, (Collider)b.Tag);
        world.ContactManager.PreSolve = static (PackageContact contact, ref Manifold _) =>
            contact.Enabled = IsSolidContact((Collider)contact.FixtureA.Tag, (Collider)contact.FixtureB.Tag);
        return world;
    }

    private static void Step()
    {
        Bodies.Run(static body => body.BeginStep());
        Follow();
        _world.Step(FrameTime.FixedDelta);
        Bodies.Run(static body => body.EndStep());

        Touches.BeginStep();
        Colliders.Run(static collider => Sweep(collider));
        RecordContacts();
        Touches.Report();
        Hits.Clear(); // or the last ray of a scene would keep all of it in memory
    }

    private static void Follow() => Colliders.Run(static collider => collider.Link.Follow(_world));

    private static void RecordContacts()
    {
        var end = _world.ContactList;
        for (var contact = end.Next; contact != end; contact = contact.Next)
        {
            if (!contact.IsTouching)
                continue;

            var (a, b) = ((Collider)contact.FixtureA.Tag, (Collider)contact.FixtureB.Tag);
            if (!CanCollide(a, b))
                continue;

            if (a.IsTrigger || b.IsTrigger)
            {
                Touches.Note(a, b, default, default);
                continue;
            }

            contact.GetWorldManifold(out var normal, out var points); // the normal leads from a to b
            Touches.Note(b, a, new Vector3(points[0].X, 0f, points[0].Y), new Vector3(normal.X, 0f, normal.Y));
        }
    }

    /// <summary>Continuous collision detection for fast triggers: casts a ray along the distance moved since the last step.</summary>
    private static void Sweep(Collider collider)
    {
        if (!collider.IsTrigger || collider.Link.Rigid is not { IsFast: true } body || body.Flight.Length < MinSweepDistance)
            return;

        Cast(collider.Bounds.Center - body.Flight, body.Flight, -1, body.Flight.Length, meetsTriggers: true);
        foreach (var hit in Hits)
        {
            if (hit.Collider.Link.Rigid != body && LayersCollide(collider, hit.Collider) && CanCollide(collider, hit.Collider))
                Touches.Note(collider, hit.Collider, default, default);
        }
    }

    /// <summary>The contact filter: whether the colliders' layers collide.</summary>
    private static bool LayersCollide(Collider a, Collider b) => PhysicsLayers.CanCollide(a.Object.Layer, b.Object.Layer);

    /// <summary>
    /// Whether a contact is solid. The library's sensors allocate on each test, so our triggers are ordinary fixtures whose contacts are
    /// disabled here.
    /// </summary>
    private static bool IsSolidContact(Collider a, Collider b) => !a.IsTrigger && !b.IsTrigger && CanCollide(a, b);

    private static bool CanCollide(Collider a, Collider b)
    {
        if (Ignored.Count > 0 && Ignored.Contains(ColliderPair.Of(a, b)))
            return false;

        var (boundsA, boundsB) = (a.Bounds, b.Bounds);
        return MathF.Abs(boundsA.Center.y - boundsB.Center.y) <= boundsA.Extents.y + boundsB.Extents.y;
    }

    private static void Cast(Vector3 origin, Vector3 direction, int layerMask, float length, bool meetsTriggers)
    {
        Hits.Clear();
        var flat = MathF.Sqrt(direction.x * direction.x + direction.z * direction.z);
        if (flat == 0f)
            return;

        (_rayOrigin, _rayDirection, _rayMask, _rayHitsTriggers) = (origin, direction / flat, layerMask, meetsTriggers);
        _rayLength = MathF.Min(length, MaxRayLength);
        _world.RayCast(CollectHit, PlanePose.ToPlane(origin), PlanePose.ToPlane(origin + _rayDirection * _rayLength));
        Hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }

    private static float OnRayHit(Fixture fixture, Plane point, Plane normal, float fraction)
    {
        const float goOn = 1f;
        var collider = (Collider)fixture.Tag;
        if ((_rayMask & 1 << collider.Object.Layer) == 0 || (collider.IsTrigger && !_rayHitsTriggers))
            return goOn;

        var place = _rayOrigin + _rayDirection * (_rayLength * fraction);
        var bounds = collider.Bounds;
        if (MathF.Abs(place.y - bounds.Center.y) <= bounds.Extents.y)
            Hits.Add(new RayHit(collider, place, _rayLength * fraction));

        return goOn;
    }
}
