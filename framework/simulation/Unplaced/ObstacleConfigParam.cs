/*
 * Converts an obstacle's config to and from a set of network parameters. Assigning Value copies
 * the config into the fields, and reading it builds a new config from them. The shape type decides
 * which optional fields take part: the radius for a circle, the size and up direction for a
 * rectangle. The remaining fields are used for both shapes.
 */
using Vek.Core.Geometry;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Obstacles;

namespace Vek.Simulation.Unplaced;

/// <summary>A serialized circular or rectangular obstacle.</summary>
public sealed class ObstacleConfigParam : ParamsCollection
{
    private readonly GenericByteParam<ShapeType> _shapeType = new(ShapeType.Undefined);
    private readonly ShortParam _obstacleId = new();
    private readonly FloatParam _circleRadius = new(isOptional: true);
    private readonly Vector2Param _centerPosition = new();
    private readonly Vector2Param _rectSize = new(isOptional: true);
    private readonly ShortDirectionParam _rectUpDirection = new(isOptional: true);
    private readonly BoolParam _ignoreShooting = new();

    /// <summary>The obstacle's config. Throws for shapes other than circles and rectangles.</summary>
    public ObstacleConfig Value
    {
        get
        {
            var config = new ObstacleConfig
            {
                ObstacleId = _obstacleId.Value,
                ShapeType = _shapeType.Value,
                CenterPosition = _centerPosition.Value,
                IgnoreShooting = _ignoreShooting.Value,
            };
            // Only the fields of the current shape are read, so a radius left from an earlier
            // circle doesn't reach a rectangle's config. A new instance still holds Undefined,
            // which ends in the default case and throws.
            switch (config.ShapeType)
            {
                case ShapeType.Circle:
                    config.CircleRadius = _circleRadius.Value;
                    break;

                case ShapeType.Rectangle:
                    config.RectSize = _rectSize.Value;
                    config.RectUpDirection = _rectUpDirection.Value;
                    break;

                default:
                    throw config.UnsupportedShape();
            }

            return config;
        }

        set
        {
            // Runs before the common fields are written, so an unsupported shape throws and leaves
            // the previous values intact.
            switch (value.ShapeType)
            {
                case ShapeType.Circle:
                    _circleRadius.Value = value.CircleRadius;
                    break;

                case ShapeType.Rectangle:
                    _rectSize.Value = value.RectSize;
                    _rectUpDirection.Value = value.RectUpDirection;
                    break;

                default:
                    throw value.UnsupportedShape();
            }

            _shapeType.Value = value.ShapeType;
            _obstacleId.Value = value.ObstacleId;
            _centerPosition.Value = value.CenterPosition;
            _ignoreShooting.Value = value.IgnoreShooting;
        }
    }
}
