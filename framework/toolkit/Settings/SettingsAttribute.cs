namespace Vek.Toolkit.Settings;

/// <summary>Names the data object of a settings class and its folder in the project's source tree.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SettingsAttribute(string name, string path) : Attribute
{
    public string Name { get; } = name;

    public string Path { get; } = path;
}

/// <summary>The caption of a value in an editor of settings.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class LabelOverride(string label) : Attribute
{
    public string Label { get; } = label;
}
