using Vek.Engine.Objects;

namespace Grimtread.Client.UI.Effects;

/// <summary>Turns an animator's event into an event that code can subscribe to.</summary>
public sealed class AnimationTrigger : Component
{
    public event Action? OnEventRaised;

    public void RaiseEvent() => OnEventRaised?.Invoke();
}
