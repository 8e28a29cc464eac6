using Grimtread.Model;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Tools.Authoring.Markers;

/// <summary>The marker of a spawn point, chest, mine or turret point.</summary>
public class PointGizmo : Component, IGizmo
{
    public static readonly Color ChestPoint = new(0f, 1f, 0f);
    public static readonly Color ChestBooster = new(1f, 0f, 0f);
    public static readonly Color Team1Color = new(0f, 0f, 1f);
    public static readonly Color Team2Color = new(1f, 0f, 0f);
    public static readonly Color Team2Undefined = new(1f, 0.9216f, 0.0157f);

    private const float DirectionLength = 5f;

    private bool _isChest;

    public int TeamMask { get; set; } = -1;

    public int SectorId { get; set; } = -1;

    public TeamMode TeamMode { get; set; } = TeamMode.Single;

    public GameMode GameMode { get; set; } = GameMode.Undefined;

    public ChestType ChestType { get; set; } = ChestType.Booster;

    public CollectableType CollectableType { get; set; } = CollectableType.Booster;

    public float Radius { get; set; } = 1f;

    public void AsChest() => _isChest = true;

    public PointsControllerBase.Point ToPoint() => new()
    {
        X = Transform.LocalPosition.x,
        Y = Transform.LocalPosition.z,
        Angle = this.LocalYaw(),
        Radius = Radius,
        TeamMask = TeamMask,
        SectorId = SectorId,
        TeamMode = TeamMode,
        ChestType = ChestType,
        CollectableType = CollectableType,
        GameMode = GameMode,
    };

    public virtual void Draw(IGizmoCanvas canvas)
    {
        var position = Transform.Position.ToVector2();
        if (_isChest)
        {
            canvas.Box(position, Vector2.One * Radius, ChestType == ChestType.Chest ? ChestPoint : ChestBooster);
            return;
        }

        canvas.Disc(position, Radius, TeamMask == -1 ? Team2Undefined : TeamMask == 1 ? Team1Color : Team2Color);

        // The battle turns a record's angle counter-clockwise, so the line shows that and not the object's own forward.
        if (ChestType == ChestType.Chest)
            canvas.Line(position, position + Vector2.Up.Rotated(this.LocalYaw()) * DirectionLength, Color.White);
    }
}
