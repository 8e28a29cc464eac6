using Vek.Toolkit.Scenes;

namespace Grimtread.Client.Battle.MapObjects;

/// <summary>Marks the root object of the map scene.</summary>
public sealed class LevelParent : SceneSingleton<LevelParent>;
