using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>An update of a game-defined entity, with byte-keyed properties.</summary>
public sealed class EntityParam : InfoParam
{
    public readonly ShortParam EntityId = new();
    public readonly IntParam EntityConfigId = new(isOptional: true);
    public readonly ByteTableParam Properties = new();

    public void SetProperty<T>(byte key, T value)
        where T : notnull => Properties.Value[key] = value;

    /// <summary>Assigns a property to the variable if the update contains it.</summary>
    public void UpdateProperty<T>(byte key, ref T variable)
    {
        if (Properties.Value.TryGetValue(key, out var value))
            variable = (T)value;
    }

    /// <summary>Returns a property if the update contains it, otherwise <paramref name="known"/>.</summary>
    public T GetProperty<T>(byte key, T known)
        where T : notnull
    {
        UpdateProperty(key, ref known);
        return known;
    }
}
