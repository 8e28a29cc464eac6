namespace Vek.Engine.Scenes;

/// <summary>A scene load in progress.</summary>
public sealed class SceneLoading
{
    internal SceneLoading(string name, bool isAdditive)
    {
        Name = name;
        IsAdditive = isAdditive;
    }

    public string Name { get; }

    /// <summary>Progress from 0 to 1. It stays at 0.9 while <see cref="IsActivationAllowed"/> is false.</summary>
    public float Progress { get; internal set; }

    /// <summary>True once the scene is built and activated, or immediately if no scene has that name.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>Set it to false right after starting the load to hold the scene back, and to true to let it be built.</summary>
    public bool IsActivationAllowed { get; set; } = true;

    internal bool IsAdditive { get; }

    internal Task Preparation { get; set; } = Task.CompletedTask;
}
