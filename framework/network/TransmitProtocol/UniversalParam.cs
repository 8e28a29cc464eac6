using Vek.Core.Collections;
using Vek.Core.Logging;

namespace Vek.Network.TransmitProtocol;

/// <summary>
/// A dynamically typed value, serialized as a type tag followed by the value. Tags are assigned in registration order, so every process
/// must register the same types in the same order before its first message.
/// </summary>
public sealed class UniversalParam(bool isOptional) : BaseParam(isOptional), IObjectParam
{
    private const int MaxArraySize = 255;

    // Types other than tables can nest these values too, so the limit is higher than the table depth limit.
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

    /// <summary>All registered types with their tags, for logs.</summary>
    public static string RegisteredParamsString =>
        string.Concat(RegisteredTypes.Select(type => $"{type.Key.Name} => {type.Value.ParamTypeIndex}; "));

    /// <summary>
    /// Adds a length prefix, so that a reader can preserve and forward a value of an unknown type. Enabled in tables. Must match on both
    /// sides.
    /// </summary>
    public bool SupportUnknownTypes { get; set; }

    public override bool IsInitialized => _baseParam is { IsInitialized: true };

    public override bool IsValid => IsOptional || _baseParam is { IsValid: true };

    /// <summary>The value. Its exact type must be registered.</summary>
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
    /// Assigns the next tag to a type, unless it already has one. The factory must create <see cref="IObjectParam"/> instances.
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
        writer.Write((short)(end - start)); // a longer value is still readable by peers that know its type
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

    /// <summary>Sets and writes a value, so that one instance can serialize many.</summary>
    internal void Write(IWriter writer, object value)
    {
        Value = value;
        Write(writer);
    }

    /// <summary>Reads the next value. Throws on null, which couldn't be serialized again.</summary>
    internal object ReadNext(IReader reader)
    {
        Read(reader);
        return Value ?? throw new InvalidDataException("A table cannot contain null.");
    }

    // Includes the tag, so that the value can be forwarded unchanged.
    private UnknownObjectParam KeepUnknown(IReader reader, byte tag, ushort length)
    {
        // Tag 0 means "unknown" only within a process and is never valid on the wire.
        if (length == 0 || tag == 0 || length > sizeof(byte) + reader.Remaining)
        {
            var message = "Cannot read param with index " + tag;
            Log.Error(message);
            throw new InvalidDataException(message); // the next value can't be located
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

    /// <summary>The parameter factory and tag of a registered type.</summary>
    public sealed record ParamData(CreateParamDelegate CreateParam, byte ParamTypeIndex, bool IsUnknownType);
}
