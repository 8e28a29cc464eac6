/*
 * Writes four geometry types as flat objects of float components, chosen by the value's runtime
 * type. Reading is left to the serializer's normal handling of these types, so the names written
 * here are what it matches to their members.
 */
using Newtonsoft.Json;
using Vek.Core.Geometry;

namespace Vek.Core.Json;

/// <summary>Serializes vectors, quaternions and rectangles as their components only, without type names or derived properties.</summary>
internal sealed class VectorJsonConverter : JsonConverter
{
    /// <summary>
    /// Makes the serializer skip this converter when reading, so ReadJson isn't called by it.
    /// </summary>
    public override bool CanRead => false;

    /// <summary>
    /// Keep this list in step with the switch in WriteJson: a type added only here would be written
    /// as {}.
    /// </summary>
    public override bool CanConvert(Type objectType) =>
        objectType == typeof(Vector2) || objectType == typeof(Vector3) || objectType == typeof(Quaternion) || objectType == typeof(Rect);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        writer.WriteStartObject();
        switch (value)
        {
            case Vector2 v:
                Write(writer, ("x", v.x), ("y", v.y));
                break;
            case Vector3 v:
                Write(writer, ("x", v.x), ("y", v.y), ("z", v.z));
                break;
            case Quaternion q:
                Write(writer, ("x", q.x), ("y", q.y), ("z", q.z), ("w", q.w));
                break;
            case Rect r:
                Write(writer, ("x", r.x), ("y", r.y), ("width", r.width), ("height", r.height));
                break;
        }

        writer.WriteEndObject();
    }

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
        throw new NotImplementedException("Unnecessary because CanRead is false. The type will skip the converter.");

    /// <summary>
    /// Writes the pairs in the order given, inside the object that the caller has opened: Vector2
    /// (1, 2) becomes "x": 1.0, "y": 2.0.
    /// </summary>
    private static void Write(JsonWriter writer, params ReadOnlySpan<(string Name, float Value)> members)
    {
        foreach (var (name, value) in members)
        {
            writer.WritePropertyName(name);
            writer.WriteValue(value);
        }
    }
}
