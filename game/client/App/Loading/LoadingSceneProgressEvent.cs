using Vek.Core.Events;

namespace Grimtread.Client.App.Loading;

// SHELL(flow)
public sealed class LoadingSceneProgressEvent(float progress) : Event
{
    public float Progress { get; } = progress;
}
