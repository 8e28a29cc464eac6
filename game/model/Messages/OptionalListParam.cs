using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>
/// A list that a message can leave out: no list says that nothing has changed, an empty one that there is nothing. An
/// <see cref="ArrayParam{T}"/> is always sent, even when it is optional.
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

    /// <summary>Sends exactly these, even when there are none.</summary>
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
