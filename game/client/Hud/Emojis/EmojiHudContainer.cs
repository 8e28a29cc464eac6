using Grimtread.Client.Battle.Events;
using Grimtread.Client.Vehicles;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Simulation.Client;

namespace Grimtread.Client.Hud.Emojis;

/// <summary>Gives every vehicle an emoji bubble and removes it when the vehicle's wreck spawns.</summary>
public sealed class EmojiHudContainer : Component
{
    private readonly Dictionary<ICharacterBehaviour, EmojiPlayerWidget> _bubbles = [];
    private readonly CleanableKeeper _observers = new();

    protected override void OnCreated()
    {
        _observers.Add(new EventObserver<CharacterBehaviourEvent>(OnCharacter));
        _observers.Add(new EventObserver<CorpseSpawnEvent>(OnCorpseSpawn));
    }

    protected override void OnDestroyed() => _observers.Cleanup();

    private void OnCharacter(CharacterBehaviourEvent e)
    {
        if (e is not { Status: CharacterBehaviourEvent.ObjectStatus.Setted, Character: VehicleBehaviour vehicle })
            return;

        // A pooled view that left without a wreck still has its bubble.
        if (!_bubbles.TryGetValue(vehicle, out var bubble))
            _bubbles[vehicle] = bubble = ObjectTemplates.Create<EmojiPlayerWidget>(Transform)!;

        bubble.Configurate(vehicle);
    }

    private void OnCorpseSpawn(CorpseSpawnEvent e)
    {
        if (_bubbles.Remove(e.Character, out var bubble) && bubble.Exists())
            bubble.RemoveTrack();
    }
}
