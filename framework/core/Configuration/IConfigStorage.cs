namespace Vek.Core.Configuration;

/// <summary>Typed configuration loaded from one JSON document. Can be reloaded while other threads read it.</summary>
public interface IConfigStorage
{
    /// <summary>The version passed to the last load, or 0 before the first.</summary>
    int ConfigVersion { get; }

    bool ConfigInited { get; }

    /// <summary>Loads the config from JSON. Invalid JSON is logged instead of throwing, and the previous content is kept.</summary>
    void InitConfigs(string? configData, int version);

    /// <summary>Validates external JSON without loading it. Returns the reason it must not replace the shipped config, or null.</summary>
    string? FindFault(string configData) => null;
}
