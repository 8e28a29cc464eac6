using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>An entity of the game, with properties under keys of one byte.</summary>
public sealed class EntityParam : InfoParam
{
    public readonly ShortParam EntityId = new();
    public readonly IntParam EntityConfigId = new(isOptional: true);
    public readonly ByteTableParam Properties = new();

    public void SetProperty<T>(byte key, T value)
        where T : notnull => Properties.Value[key] = value;

    /// <summary>Takes the property over if the message brings it.</summary>
    public void UpdateProperty<T>(byte key, ref T variable)
    {
        if (Properties.Value.TryGetValue(key, out var value))
            variable = (T)value;
    }

    /// <summary>What the message says of the property, or else what the caller knows already.</summary>
    public T GetProperty<T>(byte key, T known)
        where T : notnull
    {
        UpdateProperty(key, ref known);
        return known;
    }
}
