namespace Vek.Engine.Objects;

/// <summary>
/// While a template or a scene is being put together its objects sleep, so that their first callbacks find every value and
/// reference in place. What is built inside another building wakes with the outer one.
/// </summary>
internal static class Construction
{
    private static List<SceneObject> _built = [];
    private static int _depth;

    /// <summary>Runs the code that puts one object together. When it fails, nothing of it remains.</summary>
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

    /// <summary>True when the new object belongs to a building and has to wait for its end.</summary>
    public static bool Join(SceneObject target)
    {
        if (_depth == 0)
            return false;

        _built.Add(target);
        return true;
    }
}
