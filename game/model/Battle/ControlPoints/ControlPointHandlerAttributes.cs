namespace Grimtread.Model.Battle.ControlPoints;

/// <summary>
/// Marks a method <c>(ControlPointsSystem.ControlPointInfo scoreInfo)</c> that runs when a team has taken a point and gets its score.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ControlPointScoreHandlerAttribute : Attribute;

/// <summary>
/// Marks a method <c>(ControlPoint point, byte teamIndex)</c> that runs when the point's owner has changed; 255 means no team.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ControlPointCapturedHandlerAttribute : Attribute;

/// <summary>
/// Marks a method <c>(byte ownerId, float score)</c> that runs when the owner's vehicle has contributed to this much capture progress.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ControlPointOwnerCapturingHandlerAttribute : Attribute;
