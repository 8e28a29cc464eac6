using Vek.Core.Events;

namespace Grimtread.Client.App.Loading;

/// <summary>Loading progress from 0 to 1. The last 5 % count as done.</summary>
public sealed class LoadingSceneProgressEvent(float progress) : Event
{
    public float Progress { get; } = progress >= 0.95f ? 1 : progress;
}

/// <summary>Raised when the configuration files have been loaded, and again after the login.</summary>
public sealed class CompleteLoadingConfigsEvent : Event;

/// <summary>The version check has found that loading can't go on (required), or that it can (optional).</summary>
public sealed class GameNeedUpdateEvent(GameNeedUpdateEvent.VariationType variation) : Event
{
    public enum VariationType
    {
        Required = 0,
        Optional = 1,
    }

    public VariationType Variation { get; } = variation;
}
