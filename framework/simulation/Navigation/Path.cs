/*
 * Stores waypoints in travel order and computes the ends and length from them on each read, so
 * only the list is serialized. Start and Finish throw if it is empty.
 */
using Newtonsoft.Json;
using Vek.Core.Geometry;

namespace Vek.Simulation.Navigation;

/// <summary>A path as a list of waypoints.</summary>
public sealed class Path
{
    public Path()
    {
    }

    public Path(Vector2 start, Vector2 finish) => Points = [start, finish];

    [JsonProperty("p")]
    public List<Vector2> Points { get; set; } = [];

    [JsonIgnore]
    public Vector2 Start => Points[0];

    [JsonIgnore]
    public Vector2 Finish => Points[^1];

    [JsonIgnore]
    public float Lenght
    {
        get
        {
            // Points (0, 0), (3, 0) and (3, 4) give 3 + 4 = 7; fewer than two give 0.
            var length = 0f;
            for (var i = 1; i < Points.Count; i++)
                length += Vector2.Distance(Points[i - 1], Points[i]);

            return length;
        }
    }
}
