using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Turns an animator's event into an event that code can subscribe to.</summary>
public sealed class AnimationTrigger : Component
{
    public event Action? OnEventRaised;

    public void RaiseEvent() => OnEventRaised?.Invoke();
}
