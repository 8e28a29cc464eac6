using Grimtread.Model.Tutorials;
using Vek.Engine.Objects;

namespace Grimtread.Client.Tutorial.Markers;

/// <summary>A marker of the first battle. It stays hidden until the manager shows it.</summary>
public abstract class TutorialBehaviour : Component
{
    public TutorialStageType TutorialStage { get; init; }

    public byte TutorialStep { get; init; }

    /// <summary>Set by the manager; called when the marker's goal is met.</summary>
    public Action? OnStepComplete { get; set; }

    public virtual void Configurate() => Object.SetActive(false);

    protected override void OnCreated() => Configurate();
}
