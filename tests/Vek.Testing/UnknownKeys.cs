using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Vek.Core.Collections;
using Vek.Core.Json;

namespace Vek.Testing;

/// <summary>Finds misspelt keys in content. Loading ignores unknown keys, since the files of a newer version may have more.</summary>
public static class UnknownKeys
{
    /// <summary>Returns the paths of the keys that the type doesn't have, such as "vehicle_mlrs.reload_periode".</summary>
    public static IReadOnlyList<string> Find(JToken content, Type type)
    {
        var paths = new List<string>();
        var serializer = JsonSerializer.Create(new JsonSerializerSettings(JsonSettings.AutoSettings)
        {
            ContractResolver = new RangesAsObjects(),
            MetadataPropertyHandling = MetadataPropertyHandling.ReadAhead,
            MissingMemberHandling = MissingMemberHandling.Error,
        });
        serializer.Error += (_, error) =>
        {
            paths.Add(error.ErrorContext.Path);
            error.ErrorContext.Handled = true;
        };
        using var text = new StringReader(content.ToString().Replace("\"__type\"", "\"$type\""));
        serializer.Deserialize(text, type);
        return paths;
    }

    /// <summary>Bypasses the converter of ranges, which accepts any key.</summary>
    private sealed class RangesAsObjects : DefaultContractResolver
    {
        protected override JsonConverter? ResolveContractConverter(Type type) =>
            type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Range<>) ? null : base.ResolveContractConverter(type);
    }
}
