using Grimtread.Client.UI.Effects;
using Vek.Engine.Animation;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Plays a state of its object's animator at random intervals while it is activated.</summary>
public sealed class IdleAnimationController : RandomIntervalAnimation
{
    public string IdleAnimation { get; init; } = "Idle";

    public void Activate(bool isActive) => IsEnabled = isActive;

    protected override void Play() => Get<Animator>()?.Play(IdleAnimation);
}
