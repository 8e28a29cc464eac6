namespace Grimtread.Model.Battle.ControlPoints;

/// <summary><c>void (ControlPointsSystem.ControlPointInfo scoreInfo)</c>: a team has taken a point and gets its score.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ControlPointScoreHandlerAttribute : Attribute;

/// <summary><c>void (ControlPoint point, byte teamIndex)</c>: the point's owner has changed; 255 means no team.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ControlPointCapturedHandlerAttribute : Attribute;

/// <summary><c>void (byte ownerId, float score)</c>: the owner's vehicle has contributed to this much capture progress.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ControlPointOwnerCapturingHandlerAttribute : Attribute;
