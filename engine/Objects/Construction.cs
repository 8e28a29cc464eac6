namespace Vek.Engine.Objects;

/// <summary>
/// Defers activation while a template or scene is being built, so that the first callbacks see all values and references set. Objects of a
/// nested build are activated when the outermost one ends.
/// </summary>
internal static class Construction
{
    private static List<SceneObject> _built = [];
    private static int _depth;

    /// <summary>Runs a function that builds one object. If it throws, everything that it created is destroyed.</summary>
    public static SceneObject Build(Func<SceneObject> build)
    {
        var before = _built.Count;
        Begin();
        try
        {
            return build();
        }
        catch
        {
            while (_built.Count > before)
            {
                _built[^1].DestroyNow();
                _built.RemoveAt(_built.Count - 1);
            }

            throw;
        }
        finally
        {
            End();
        }
    }

    public static void Begin() => _depth++;

    public static void End()
    {
        if (--_depth > 0)
            return;

        var built = _built;
        _built = [];
        foreach (var target in built)
            target.IsBeingBuilt = false;

        Activation.Wake(built);
    }

    /// <summary>Adds a new root object to the build in progress. Returns false if there is no build.</summary>
    public static bool Join(SceneObject target)
    {
        if (_depth == 0)
            return false;

        _built.Add(target);
        return true;
    }
}
