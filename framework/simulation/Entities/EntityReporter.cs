using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Entities;

/// <summary>
/// Base class of entity reporters, which sends the entity and config IDs. Derived reporters add properties with
/// <see cref="ApplyData{T}(bool, byte, ref T, T, ref EntityParam?)"/>.
/// </summary>
public class EntityReporter : IEntityReporter
{
    private readonly Dictionary<byte, Repeats> _repeats = []; // by the keys of the properties

    private Reported<int> _entityConfigId = new(int.MinValue);

    public IEntity Entity { get; private set; } = null!;

    public virtual void Init(IEntity entity) => Entity = entity;

    public virtual EntityParam? GenerateInfo(bool isFullSync)
    {
        EntityParam? param = null;
        if (_entityConfigId.HasChanged(Entity.EntityConfigId, onlyChanges: !isFullSync))
        {
            InitParam(ref param);
            param.NeedReliable = true; // a client that missed it would never create the entity
        }

        return param;
    }

    /// <summary>Adds a property to the update if it has changed at all, and repeats it for a few ticks afterwards.</summary>
    protected void ApplyData<T>(bool isFullSync, byte key, T prevValue, T currentValue, ref EntityParam? param)
        where T : notnull
    {
        ref var repeats = ref CollectionsMarshal.GetValueRefOrAddDefault(_repeats, key, out _);
        if (!repeats.AreDue(isFullSync || !EqualityComparer<T>.Default.Equals(prevValue, currentValue)))
            return;

        InitParam(ref param);
        param.SetProperty(key, currentValue);
    }

    /// <summary>Adds a property to the update if it has changed recently, and stores its value in <paramref name="lastSent"/>.</summary>
    protected void ApplyData<T>(bool isFullSync, byte key, ref T lastSent, T currentValue, ref EntityParam? param)
        where T : notnull
    {
        ApplyData(isFullSync, key, lastSent, currentValue, ref param);
        lastSent = currentValue;
    }

    private void InitParam([NotNull] ref EntityParam? param)
    {
        if (param != null)
            return;

        param = InfoPool.Rent<EntityParam>();
        param.EntityId.Value = Entity.EntityId;
        param.EntityConfigId.Value = Entity.EntityConfigId;
        _ = param.Properties.Value; // the table is sent even when it is empty
    }
}
