/*
 * Turns the server's resource messages into two animator triggers while the component is enabled.
 * A Spawned message fires the drop at once; other types start a routine that fires the ready
 * signal ahead of the spawn.
 */
using System.Collections;
using Grimtread.Model.Messages;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Network.Client;

namespace Grimtread.Client.Battle.MapObjects.Collectables;

/// <summary>Marks a resource spawn point, and signals shortly before the next resources appear.</summary>
public sealed class CollectablePointBehaviour : Component
{
    public const string ReadyTrigger = "Ready";
    public const string DropTrigger = "Drop";

    public Animator Animator = null!;

    private NetworkEventObserver<ResourceInfoEvent>? _resourceInfoObserver;
    private float _animationStartBeforeSpawn;

    /// <param name="animationStartBeforeSpawn">Seconds by which the signal precedes the spawn.</param>
    public void Init(float animationStartBeforeSpawn) => _animationStartBeforeSpawn = animationStartBeforeSpawn;

    protected override void OnEnabled() => _resourceInfoObserver = new NetworkEventObserver<ResourceInfoEvent>(OnResourceInfo);

    protected override void OnDisabled() => _resourceInfoObserver?.Unsubscribe();

    /// <summary>
    /// The spawn value is used as a duration in milliseconds, not as a point in time: 5000 with a
    /// lead of 1.5 seconds signals after 3.5 seconds.
    /// </summary>
    private void OnResourceInfo(ResourceInfoEvent e)
    {
        if (e.InfoType.Value == ResourceInfoTypeParam.InfoType.Spawned)
            Animator.SetTrigger(DropTrigger);
        else
            StartRoutine(SignalAfter(e.SpawnAfterTimestamp.ValueOrDefault / 1000f - _animationStartBeforeSpawn));
    }

    private IEnumerator SignalAfter(float seconds)
    {
        yield return Wait.Seconds(seconds);
        // A drop trigger that the animator has not used yet would otherwise remain set and could
        // play after the ready signal.
        Animator.ResetTrigger(DropTrigger);
        Animator.SetTrigger(ReadyTrigger);
    }
}
