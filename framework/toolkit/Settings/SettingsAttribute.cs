namespace Vek.Toolkit.Settings;

/// <summary>Specifies a settings asset's name and its folder in the source tree.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SettingsAttribute(string name, string path) : Attribute
{
    public string Name { get; } = name;

    public string Path { get; } = path;
}

/// <summary>Overrides a member's label in a settings editor.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class LabelOverride(string label) : Attribute
{
    public string Label { get; } = label;
}
