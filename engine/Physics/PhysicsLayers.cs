namespace Vek.Engine.Physics;

/// <summary>The layers of scene objects by name and number, and the table of those that meet.</summary>
public static class PhysicsLayers
{
    public const int Count = 32;

    private static readonly string[] Names = new string[Count];
    private static readonly int[] Meets = new int[Count];

    static PhysicsLayers() => Reset();

    /// <summary>The number of a layer; an unknown name gets the next free one.</summary>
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

    /// <summary>Gives a layer a number of your choice.</summary>
    public static void Define(int number, string name) => Names[number] = name;

    public static string NameOf(int layer) => Names[layer];

    public static bool DoMeet(int layer, int other) => (Meets[layer] & 1 << other) != 0;

    /// <summary>Says whether colliders on two layers meet. All do until they are told otherwise.</summary>
    public static void SetMeeting(int layer, int other, bool doMeet)
    {
        if (doMeet)
        {
            Meets[layer] |= 1 << other;
            Meets[other] |= 1 << layer;
        }
        else
        {
            Meets[layer] &= ~(1 << other);
            Meets[other] &= ~(1 << layer);
        }
    }

    /// <summary>Has a layer meet only the named ones.</summary>
    public static void MeetOnly(string layer, params string[] others)
    {
        var number = Of(layer);
        for (var other = 0; other < Count; other++)
            SetMeeting(number, other, false);

        foreach (var other in others)
            SetMeeting(number, Of(other), true);
    }

    /// <summary>A mask for ray casts.</summary>
    public static int MaskOf(params string[] layers) => layers.Aggregate(0, (mask, layer) => mask | 1 << Of(layer));

    /// <summary>The layers of the battlefield, of which most meet only what drives.</summary>
    public static void Reset()
    {
        Array.Fill(Names, "");
        Array.Fill(Meets, -1);
        Define(0, "Default"); // shots, pick-ups and props: they meet everything that isn't told otherwise below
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

        MeetOnly("IgnoreShootingCollider", "Character", "DynamicObstacleCollider", "OwnerColliderProxy");
        MeetOnly("PrecipiceObstacle", "Character", "DynamicObstacleCollider", "OwnerColliderProxy");
        MeetOnly("Hummock", "Character");
        MeetOnly("MoveZone", "Character");
        MeetOnly("Marker", "Character");
        MeetOnly("Impassable"); // maps only ask for the boxes around these
    }
}
