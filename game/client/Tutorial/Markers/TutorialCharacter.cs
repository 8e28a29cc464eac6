using Grimtread.Client.Battle.Characters;

namespace Grimtread.Client.Tutorial.Markers;

/// <summary>Marks the next target. It is destroyed at its character's death, because vehicles return to a pool.</summary>
public sealed class TutorialCharacter : TutorialBehaviour
{
    private readonly TutorialManager _manager = TutorialManager.Instance;

    public required StandardCharacterBehaviour Character { get; init; }

    public override void Configurate()
    {
        _manager.RegisterTutorialCharacter(this);
        Character.OnDie += OnCharacterDied;
        base.Configurate();
    }

    protected override void OnDestroyed()
    {
        Character.OnDie -= OnCharacterDied;
        _manager.UnregisterTutorialCharacter(this);
    }

    private void OnCharacterDied()
    {
        _manager.UnregisterTutorialCharacter(this);
        Object.Destroy();
        OnStepComplete?.Invoke();
    }
}
