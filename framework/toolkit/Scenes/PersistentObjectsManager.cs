using Vek.Engine.Objects;

namespace Vek.Toolkit.Scenes;

/// <summary>Keeps objects when the scene changes, one for each name: every scene may bring what is needed everywhere.</summary>
public static class PersistentObjectsManager
{
    private static readonly Dictionary<string, SceneObject> Kept = [];

    /// <summary>Keeps the object; false when one of its name is kept already, and the new one is destroyed.</summary>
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

    /// <summary>Keeps the object in place of one of the same name, which is destroyed.</summary>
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
