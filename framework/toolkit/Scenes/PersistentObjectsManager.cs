using Vek.Engine.Objects;

namespace Vek.Toolkit.Scenes;

/// <summary>Keeps objects across scene changes, one per name, so that every scene can include the shared objects it needs.</summary>
public static class PersistentObjectsManager
{
    private static readonly Dictionary<string, SceneObject> Kept = [];

    /// <summary>Makes an object persistent. If one with its name already is, destroys the new object and returns false.</summary>
    public static bool AddSingle(SceneObject added)
    {
        if (Kept.GetValueOrDefault(added.Name).Exists())
        {
            added.Destroy();
            return false;
        }

        Keep(added);
        return true;
    }

    /// <summary>Makes an object persistent, destroying any existing one with the same name.</summary>
    public static void AddReplace(SceneObject added)
    {
        Kept.GetValueOrDefault(added.Name)?.Destroy();
        Keep(added);
    }

    private static void Keep(SceneObject added)
    {
        Kept[added.Name] = added;
        added.SurviveSceneChange();
    }
}
