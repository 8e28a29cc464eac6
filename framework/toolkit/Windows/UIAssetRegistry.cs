/*
 * Looks up a template by class or key and creates an instance under the given parent. Each method
 * checks that the template exists first; if not, it logs an error and returns null, so callers
 * must handle null. Nothing is cached here: each successful call creates another instance, and
 * UIManager keeps the windows it gets for reuse.
 */
using Vek.Core.Logging;
using Vek.Engine.Objects;
using Vek.Engine.Templates;

namespace Vek.Toolkit.Windows;

/// <summary>Instantiates windows and UI elements from object templates, which are registered by class or by key.</summary>
public static class UIAssetRegistry
{
    /// <summary>
    /// UIManager.GetOrCreate passes its WindowTransform as the parent and, on null, stores nothing,
    /// so a later Show tries again.
    /// </summary>
    public static T? GetWindow<T>(Transform? parent = null) where T : Window
    {
        if (ObjectTemplates.Has<T>())
            return ObjectTemplates.Create<T>(parent);

        Log.Error($"no window of type = {typeof(T).FullName} in ui asset registry, add it yo the ui_asset_registry file");
        return null;
    }

    public static T? GetElement<T>(Transform? parent = null) where T : Component
    {
        if (ObjectTemplates.Has<T>())
            return ObjectTemplates.Create<T>(parent);

        Log.Error($"no element of type = {typeof(T).FullName} in ui asset registry, add it yo the ui_asset_registry file");
        return null;
    }

    public static SceneObject? GetElement(string key, Transform? parent = null)
    {
        if (ObjectTemplates.Has(key))
            return ObjectTemplates.Create(key, parent);

        Log.Error($"no element with key = {key} in ui asset registry, add it yo the ui_asset_registry file");
        return null;
    }
}
