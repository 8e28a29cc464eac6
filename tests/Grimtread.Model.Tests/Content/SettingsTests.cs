using System.Collections;
using System.Reflection;
using System.Xml.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Configuration;

namespace Grimtread.Model.Tests.Content;

/// <summary>Tests that the content holds every setting that has an effect, so that nobody has to search the code for its value.</summary>
public sealed class SettingsTests
{
    private const string UnusedNote = "Accepted, but unused";

    private static readonly Dictionary<string, string> Summaries = XDocument
        .Load(Path.ChangeExtension(typeof(Application).Assembly.Location, ".xml"))
        .Descendants("member").ToDictionary(member => (string)member.Attribute("name")!, member => member.Value);

    [Fact]
    public void Each_setting_is_in_a_content_file_or_says_that_it_is_unused()
    {
        using var content = new ShippedContent();
        var settings = new Dictionary<PropertyInfo, bool>();
        foreach (var (file, storage) in content.Storages)
        {
            if (ContentsOf(storage) is { } contents)
                Collect(contents, content.Entries(file), settings);
        }

        var mistakes = string.Join('\n', settings.Where(setting => !setting.Value && !IsUnused(setting.Key))
            .Select(setting => $"{setting.Key.DeclaringType}.{setting.Key.Name}: no content file sets it, so write its default there"));
        Assert.True(mistakes.Length == 0, mistakes);
    }

    private static object? ContentsOf(IConfigStorage storage) =>
        storage.GetType().GetProperty("Data")?.GetValue(storage) ?? storage.GetType().GetMethod("GetConfig", [])?.Invoke(storage, null);

    /// <summary>Records for each setting below a value whether a file sets it. One that is empty by default may be left out.</summary>
    private static void Collect(object value, JToken json, Dictionary<PropertyInfo, bool> settings)
    {
        if (value is IEnumerable items)
        {
            var entries = json is JObject table ? table.PropertyValues() : json.Children();
            foreach (var (item, entry) in (items is IDictionary entriesByKey ? entriesByKey.Values : items).Cast<object>().Zip(entries))
                Collect(item, entry, settings);
            return;
        }

        foreach (var (setting, name) in SettingsOf(value))
        {
            var entry = json[name];
            if (entry != null || !IsEmpty(setting.GetValue(Activator.CreateInstance(value.GetType()))))
                settings[setting] = entry != null || settings.GetValueOrDefault(setting);
            if (entry != null && setting.GetValue(value) is { } inner)
                Collect(inner, entry, settings);
        }
    }

    private static IEnumerable<(PropertyInfo Setting, string Name)> SettingsOf(object value) =>
        from property in value.GetType().GetProperties()
        let json = property.GetCustomAttribute<JsonPropertyAttribute>()
        where json != null
        select (property.DeclaringType!.GetProperty(property.Name)!, json.PropertyName!);

    private static bool IsEmpty(object? value) => value switch
    {
        null => true,
        string text => text.Length == 0,
        IEnumerable items => items.Cast<object?>().All(IsEmpty),
        ValueType => value.Equals(Activator.CreateInstance(value.GetType())),
        _ => SettingsOf(value).All(setting => IsEmpty(setting.Setting.GetValue(value))),
    };

    private static bool IsUnused(PropertyInfo setting) =>
        Summaries.GetValueOrDefault($"P:{setting.DeclaringType!.FullName!.Replace('+', '.')}.{setting.Name}")?.Contains(UnusedNote) == true;
}
