/*
 * Lets any code start a coin burst by raising an event, without a reference to the gold counter.
 * While enabled, ResourceAnimation listens for it, moves its ParticlesBehaviour to the event's
 * start point and plays toward GoldAnchor without waiting for the end.
 */
using Grimtread.Client.UI;
using Vek.Core.Events;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Lobby.Home;

/// <summary>Requests a burst of coins from a point on the screen to the gold counter.</summary>
public sealed class GoldAnimationStartEvent(RectTransform from, int count) : Event
{
    public RectTransform From { get; } = from;

    /// <summary>
    /// One coin more than this is played, up to the pool size: 6 gives 7 coins, 9 or more gives 10.
    /// </summary>
    public int Count { get; } = count;
}

/// <summary>Plays a coin burst for each <see cref="GoldAnimationStartEvent"/>.</summary>
public sealed class ResourceAnimation : Component
{
    private const int CoinPoolSize = 10;

    private readonly EventObserver<GoldAnimationStartEvent> _observer = new();

    public required ParticlesBehaviour ParticlesBehaviour { get; init; }

    public required RectTransform GoldAnchor { get; init; }

    public static ResourceAnimation Create(Transform parent, RectTransform goldAnchor)
    {
        var pool = UIFactory.Box(parent, "coin burst").Object;
        // ParticlesBehaviour collects its children once, in OnCreated, so the icons are made
        // before it is added.
        for (var i = 0; i < CoinPoolSize; i++)
            UIKit.Icon(pool.Transform, "coin");
        return pool.Add(new ResourceAnimation { ParticlesBehaviour = pool.Add(new ParticlesBehaviour()), GoldAnchor = goldAnchor });
    }

    protected override void OnEnabled() => _observer.Subscribe(OnStart);

    protected override void OnDisabled() => _observer.Unsubscribe();

    protected override void OnUpdate()
    {
        if (DeveloperKeys.WasPressed(Key.W))
            ParticlesBehaviour.Play(6, GoldAnchor).Forget();
    }

    private void OnStart(GoldAnimationStartEvent e)
    {
        // Particles start at anchored position zero below this transform, so moving it sets where
        // the burst begins.
        ParticlesBehaviour.Transform.Position = e.From.Position;
        ParticlesBehaviour.Play(e.Count, GoldAnchor).Forget();
    }
}
