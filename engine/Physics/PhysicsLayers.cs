namespace Vek.Engine.Physics;

/// <summary>The named layers of scene objects and their collision matrix.</summary>
public static class PhysicsLayers
{
    public const int Count = 32;

    private static readonly string[] Names = new string[Count];
    private static readonly int[] CollisionMasks = new int[Count];

    static PhysicsLayers() => Reset();

    /// <summary>Returns a layer's number; an unknown name is assigned the next free one.</summary>
    public static int Of(string name)
    {
        var number = Array.IndexOf(Names, name);
        if (number >= 0)
            return number;

        number = Array.FindIndex(Names, string.IsNullOrEmpty);
        if (number < 0)
            throw new InvalidOperationException($"no layer is left for \"{name}\": all {Count} have names");

        Names[number] = name;
        return number;
    }

    /// <summary>Assigns a name to a specific layer number.</summary>
    public static void Define(int number, string name) => Names[number] = name;

    public static string NameOf(int layer) => Names[layer];

    public static bool CanCollide(int layer, int other) => (CollisionMasks[layer] & 1 << other) != 0;

    /// <summary>Sets whether two layers collide. By default all do.</summary>
    public static void SetMeeting(int layer, int other, bool doMeet)
    {
        if (doMeet)
        {
            CollisionMasks[layer] |= 1 << other;
            CollisionMasks[other] |= 1 << layer;
        }
        else
        {
            CollisionMasks[layer] &= ~(1 << other);
            CollisionMasks[other] &= ~(1 << layer);
        }
    }

    /// <summary>Makes a layer collide only with the given layers.</summary>
    public static void CollideOnlyWith(string layer, params string[] others)
    {
        var number = Of(layer);
        for (var other = 0; other < Count; other++)
            SetMeeting(number, other, false);

        foreach (var other in others)
            SetMeeting(number, Of(other), true);
    }

    /// <summary>Returns a layer mask for ray casts.</summary>
    public static int MaskOf(params string[] layers) => layers.Aggregate(0, (mask, layer) => mask | 1 << Of(layer));

    /// <summary>Restores the battlefield's layers and collision matrix.</summary>
    public static void Reset()
    {
        Array.Fill(Names, "");
        Array.Fill(CollisionMasks, -1);
        Define(0, "Default"); // shots, pick-ups and props: they collide with every layer that isn't restricted below
        Define(1, "Environment");
        Define(2, "Character");
        Define(3, "OwnerColliderProxy");
        Define(4, "ObstacleCollider");
        Define(5, "DynamicObstacleCollider");
        Define(6, "IgnoreShootingCollider");
        Define(7, "PrecipiceObstacle");
        Define(8, "Hummock");
        Define(9, "MoveZone");
        Define(10, "Marker");
        Define(12, "Impassable");

        CollideOnlyWith("IgnoreShootingCollider", "Character", "DynamicObstacleCollider", "OwnerColliderProxy");
        CollideOnlyWith("PrecipiceObstacle", "Character", "DynamicObstacleCollider", "OwnerColliderProxy");
        CollideOnlyWith("Hummock", "Character");
        CollideOnlyWith("MoveZone", "Character");
        CollideOnlyWith("Marker", "Character");
        CollideOnlyWith("Impassable"); // maps only read the bounds of these
    }
}
