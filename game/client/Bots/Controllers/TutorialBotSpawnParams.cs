using Grimtread.Client.Vehicles;
using Grimtread.Model.Tutorials;
using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Controllers;

public sealed class TutorialBotSpawnParams : IBotSpawnParams
{
    public required VehicleBehaviour Vehicle { get; init; }

    /// <summary>The position that the bot drives to before it attacks.</summary>
    public Vector2 TargetPosition { get; init; }

    public TutorialStageType TutorialStage { get; init; }
}
