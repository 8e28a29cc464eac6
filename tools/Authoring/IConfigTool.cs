using Grimtread.Model.Maps;
using NavigationConfig = Grimtread.Model.Maps.NavigationConfig;

namespace Grimtread.Tools.Authoring;

/// <summary>Owns one list of a configuration: lays it out as markers under the tool's object, and rebuilds it from them.</summary>
public interface IConfigTool<in TConfig>
{
    void LoadData(TConfig config);

    void SaveData(TConfig config);

    void Clear();
}

public interface IMapConfigTool : IConfigTool<MapConfig>;

public interface INavigationConfigTool : IConfigTool<NavigationConfig>;
