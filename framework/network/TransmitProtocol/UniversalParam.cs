using Vek.Core.Collections;
using Vek.Core.Logging;

namespace Vek.Network.TransmitProtocol;

/// <summary>
/// A value whose type is known only at run time: a tag, then the value as the parameter kind of its type writes it. Tags are given out in
/// the order of registration, so every process must register the same types in the same order, before its first message.
/// </summary>
public sealed class UniversalParam(bool isOptional) : BaseParam(isOptional), IObjectParam
{
    private const int MaxArraySize = 255;

    // Not only tables hold universal values: other types may, too. Deeper than any table goes.
    private const int MaxDepth = 2 * DataTable.MaxDepth;

    private static readonly Dictionary<Type, ParamData> RegisteredTypes = [];
    private static readonly List<ParamData> Tags = [];

    private ParamData? _type;
    private BaseParam? _baseParam;

    static UniversalParam()
    {
        Register<UnknownObject>(() => new UnknownObjectParam(0), true);
        Register<bool>(() => new BoolParam());
        Register<byte>(() => new ByteParam());
        Register<int>(() => new IntParam());
        Register<float>(() => new FloatParam());
        Register<long>(() => new LongParam());
        Register<short>(() => new ShortParam());
        Register<double>(() => new DoubleParam());
        Register<string>(() => new StringParam());
        Register<byte[]>(() => new ByteArrayParam(MaxArraySize));
        Register<int[]>(() => new IntArrayParam(MaxArraySize));
        Register<short[]>(() => new ShortArrayParam(MaxArraySize));
        Register<float[]>(() => new FloatArrayParam(MaxArraySize));
        Register<string[]>(() => new StringArrayParam(MaxArraySize));
        Register<DataTable>(() => new DataTableParam());
    }

    public UniversalParam()
        : this(false)
    {
    }

    public delegate BaseParam CreateParamDelegate();

    /// <summary>For log lines: every registered type with its tag.</summary>
    public static string RegisteredParamsString =>
        string.Concat(RegisteredTypes.Select(type => $"{type.Key.Name} => {type.Value.ParamTypeIndex}; "));

    /// <summary>
    /// Sends the value's length too, so that a reader can keep a value of a type it does not know and send it on unchanged. Tables do so;
    /// both ends must agree.
    /// </summary>
    public bool SupportUnknownTypes { get; set; }

    public override bool IsInitialized => _baseParam is { IsInitialized: true };

    public override bool IsValid => IsOptional || _baseParam is { IsValid: true };

    /// <summary>Takes a value of exactly one of the registered types.</summary>
    public object? Value
    {
        get
        {
            CheckInitialized();
            return (_baseParam as IObjectParam)?.Value;
        }

        set
        {
            ArgumentNullException.ThrowIfNull(value);
            var type = GetParamData(value.GetType()) ?? throw Unregistered(value.GetType());
            var param = type.CreateParam();
            ((IObjectParam)param).Value = value;
            _type = type;
            _baseParam = param;
        }
    }

    /// <summary>
    /// Gives a type the next tag. A type that has one keeps it. The created parameters must be <see cref="IObjectParam"/>s.
    /// </summary>
    public static void Register<T>(CreateParamDelegate createParam, bool isUnknownType = false)
    {
        if (RegisteredTypes.ContainsKey(typeof(T)))
            return;

        var data = new ParamData(createParam, checked((byte)Tags.Count), isUnknownType);
        RegisteredTypes.Add(typeof(T), data);
        Tags.Add(data);
    }

    public static ParamData? GetParamData(Type type) => RegisteredTypes.GetValueOrDefault(type);

    public static ParamData? GetParamData(byte paramTypeIndex) => paramTypeIndex < Tags.Count ? Tags[paramTypeIndex] : null;

    public override void Write(IWriter writer)
    {
        if (_type == null || _baseParam == null)
            throw new InvalidOperationException($"A universal param without a value; owner = {OwnerData}; data = {DebugData}");

        using var level = Nesting<UniversalParam>.Enter(MaxDepth);
        if (!SupportUnknownTypes)
        {
            WriteValue(writer, _type, _baseParam);
            return;
        }

        var lengthPosition = writer.Position;
        writer.Write((short)0);
        var start = writer.Position;
        WriteValue(writer, _type, _baseParam);
        var end = writer.Position;
        writer.Position = lengthPosition;
        writer.Write((short)(end - start)); // a longer value still reaches everyone who knows its type
        writer.Position = end;
    }

    public override void Read(IReader reader)
    {
        using var level = Nesting<UniversalParam>.Enter(MaxDepth);
        short length = 0;
        byte tag = 0;
        if (SupportUnknownTypes)
            reader.Read(ref length);

        reader.Read(ref tag);
        _baseParam = null; // also when the reading fails
        _type = GetParamData(tag);
        _baseParam = _type is { IsUnknownType: false } ? _type.CreateParam() : KeepUnknown(reader, tag, (ushort)length);
        _baseParam.Read(reader);
    }

    public override void Cleanup() => _baseParam?.Cleanup();

    /// <summary>Writes one value after the other through the same parameter.</summary>
    internal void Write(IWriter writer, object value)
    {
        Value = value;
        Write(writer);
    }

    /// <summary>Refuses a record that says it is none: it could never be sent on.</summary>
    internal object ReadNext(IReader reader)
    {
        Read(reader);
        return Value ?? throw new InvalidDataException("A table cannot hold the absence of a value.");
    }

    // With its tag, so that it can be sent on as it came.
    private UnknownObjectParam KeepUnknown(IReader reader, byte tag, ushort length)
    {
        // Tag 0 stands for "unknown" only inside a process; no sender writes it.
        if (length == 0 || tag == 0 || length > sizeof(byte) + reader.Remaining)
        {
            var message = "Cannot read param with index " + tag;
            Log.Error(message);
            throw new InvalidDataException(message); // nobody knows where the next value starts
        }

        reader.Position -= sizeof(byte);
        _type = GetParamData(typeof(UnknownObject));
        return new UnknownObjectParam(length);
    }

    private static void WriteValue(IWriter writer, ParamData type, BaseParam param)
    {
        if (!type.IsUnknownType)
            writer.Write(type.ParamTypeIndex);

        param.Write(writer);
    }

    private static NotSupportedException Unregistered(Type type)
    {
        var message = "Cannot set value to " + type.Name;
        Log.Error($"{message}; registered params = {RegisteredParamsString}");
        return new NotSupportedException(message);
    }

    /// <summary>How values of one type travel.</summary>
    public sealed record ParamData(CreateParamDelegate CreateParam, byte ParamTypeIndex, bool IsUnknownType);
}
