namespace Vek.Engine.Scenes;

/// <summary>A scene on its way in.</summary>
public sealed class SceneLoading
{
    internal SceneLoading(string name, bool isAdditive)
    {
        Name = name;
        IsAdditive = isAdditive;
    }

    public string Name { get; }

    /// <summary>From 0 to 1. It waits at 0.9 while the activation is held back.</summary>
    public float Progress { get; internal set; }

    /// <summary>The scene stands and its objects are awake; or it never will, because nothing is registered under its name.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>Set it to false right after the call that loads, and to true when the scene may come.</summary>
    public bool IsActivationAllowed { get; set; } = true;

    internal bool IsAdditive { get; }

    internal Task Preparation { get; set; } = Task.CompletedTask;
}
