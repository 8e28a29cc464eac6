using Vek.Core.Events;

namespace Grimtread.Client.Tutorial;

/// <summary>Raised after a tutorial stage has been activated.</summary>
public sealed class ClientTutorialStageEvent(byte tutorialStage) : Event
{
    public byte TutorialStage => tutorialStage;
}
