using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>
/// A list that a message can omit: an absent list means no change, and an empty one no entries. An <see cref="ArrayParam{T}"/> is always
/// sent, even when it is optional.
/// </summary>
public sealed class OptionalListParam<T>(int maxParamsAmount) : BaseParam(isOptional: true)
    where T : BaseParam, new()
{
    private readonly ArrayParam<T> _list = new(maxParamsAmount);

    public IReadOnlyList<T> Params => _list.Params;

    public void Add(T param)
    {
        _list.Add(param);
        IsInitialized = true;
    }

    /// <summary>Replaces the entries and marks the list as present, even if it is empty.</summary>
    public void Set(IEnumerable<T> parameters)
    {
        _list.Clear();
        _list.Add(parameters);
        IsInitialized = true;
    }

    public override void Write(IWriter writer) => _list.Write(writer);

    public override void Read(IReader reader)
    {
        _list.Read(reader);
        IsInitialized = true;
    }

    public override void Cleanup()
    {
        _list.Cleanup();
        base.Cleanup();
    }
}
