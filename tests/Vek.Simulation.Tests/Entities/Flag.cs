/*
 * Defines a minimal game entity and its helper classes for the entity tests. Flag.Register ties
 * them all to FlagConfig in the factory. The control counts updates, the reporter turns changes of
 * the flag into an EntityParam, and the synchronizer writes such a param back into a flag.
 * Reporter and synchronizer must use the same property keys.
 */
using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Simulation.Entities;
using Vek.Simulation.Messages;
using Vek.Simulation.World;

namespace Vek.Simulation.Tests.Entities;

[JsonType("flag_config")]
internal sealed class FlagConfig : BaseEntityConfig
{
    public override int EntityConfigId { get; set; }
}

/// <summary>A sample game-defined entity with a position and a height.</summary>
internal sealed class Flag : IEntity
{
    public short EntityId { get; set; }

    public int EntityConfigId { get; set; }

    public int Ticks { get; set; }

    public float Height { get; set; } = 2;

    public Vector2 Position { get; set; }

    public static void Register(EntityFactory factory)
    {
        // All five calls use the same config type as key; what the lambda returns tells the
        // factory which role the creator fills.
        factory.SetCreator(typeof(FlagConfig), () => new Flag());
        factory.SetCreator(typeof(FlagConfig), () => new FlagControl());
        factory.SetCreator(typeof(FlagConfig), () => new FlagReporter());
        factory.SetCreator(typeof(FlagConfig), () => new FlagSynchronizer());
        factory.SetCreator(typeof(FlagConfig), () => new FlagBehaviour());
    }
}

internal sealed class FlagControl : IEntityControl
{
    private Flag _flag = null!;

    public void Init(GameWorld gameWorld, IEntity entity) => _flag = (Flag)entity;

    public void Update(float dt) => _flag.Ticks++;
}

internal sealed class FlagReporter : EntityReporter
{
    public const byte HeightKey = 1;
    public const byte PositionKey = 2;

    /// <summary>
    /// Must equal the default Height of a new Flag, or the first report would already contain a
    /// height.
    /// </summary>
    private float _height = 2;
    private Vector2 _position;

    public override EntityParam? GenerateInfo(bool isFullSync)
    {
        var flag = (Flag)Entity;
        var param = base.GenerateInfo(isFullSync);
        // The param may be null here and is passed by ref, so that a change can still produce a
        // report. The remembered values are replaced only after both comparisons; sending a change
        // again later is left to the base class.
        ApplyData(isFullSync, HeightKey, _height, flag.Height, ref param);
        ApplyData(isFullSync, PositionKey, _position, flag.Position, ref param);
        _height = flag.Height;
        _position = flag.Position;
        return param;
    }
}

internal sealed class FlagSynchronizer : IEntitySynchronizer
{
    private Flag _flag = null!;

    public void Init(IEntity entity) => _flag = (Flag)entity;

    public void UpdateInfo(EntityParam entityParam, long timestamp)
    {
        // Properties cannot be passed by ref, so locals start from the flag's current values and
        // are written back afterwards.
        var (height, position) = (_flag.Height, _flag.Position);
        entityParam.UpdateProperty(FlagReporter.HeightKey, ref height);
        entityParam.UpdateProperty(FlagReporter.PositionKey, ref position);
        (_flag.Height, _flag.Position) = (height, position);
    }
}

internal sealed class FlagBehaviour : IEntityBehaviour
{
    public IEntity Entity { get; set; } = null!;
}
