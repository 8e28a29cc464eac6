namespace Vek.Core.Configuration;

/// <summary>Typed configuration read from one JSON text. It can be filled again while other threads read it.</summary>
public interface IConfigStorage
{
    /// <summary>The version given with the last fill, 0 before any.</summary>
    int ConfigVersion { get; }

    bool ConfigInited { get; }

    /// <summary>Never throws for a bad text: it is logged, and what the storage held stays.</summary>
    void InitConfigs(string? configData, int version);

    /// <summary>Returns why a text from outside must not replace the shipped one, or null. Stores nothing.</summary>
    string? FindFault(string configData) => null;
}
