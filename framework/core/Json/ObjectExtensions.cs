/*
 * Serializes an object to indented JSON, building new settings and a DumpTypeBinder for each call.
 */
using Newtonsoft.Json;

namespace Vek.Core.Json;

/// <summary>Formats objects as JSON for logs and debug dumps.</summary>
public static class ObjectExtensions
{
    /// <summary>
    /// Without writeTypes, "$type" still appears where a value's type differs from the declared
    /// one.
    /// </summary>
    public static JsonSerializerSettings Settings(bool writeTypes) => new()
    {
        TypeNameHandling = writeTypes ? TypeNameHandling.All : TypeNameHandling.Auto,
        ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
        SerializationBinder = new DumpTypeBinder(),
    };

    public static string ToJsonString(this object? o, bool writeTypes) =>
        JsonConvert.SerializeObject(o, Formatting.Indented, Settings(writeTypes));
}
