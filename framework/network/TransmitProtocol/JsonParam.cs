using Newtonsoft.Json;
using Vek.Core.Json;

namespace Vek.Network.TransmitProtocol;

/// <summary>
/// An object serialized as a JSON string. Each object's type is written as its registered short name, and only registered types are
/// deserialized.
/// </summary>
public sealed class JsonParam<T>(JsonSerializerSettings? settings, bool isOptional = false) : ParamsCollection(isOptional), IObjectParam
{
    private readonly StringParam _jsonData = new();
    private JsonSerializerSettings? _settings = settings;

    public JsonParam()
        : this(null)
    {
    }

    /// <summary>The value. Every read deserializes a new object.</summary>
    public T? Value
    {
        get => JsonConvert.DeserializeObject<T>(_jsonData.Value, Settings);
        set => _jsonData.Value = JsonConvert.SerializeObject(value, Formatting.None, Settings);
    }

    object? IObjectParam.Value
    {
        get => Value;
        set => Value = (T?)value;
    }

    private JsonSerializerSettings Settings => _settings ?? JsonSettings.ObjectsSettings;

    public void SetJsonSettings(JsonSerializerSettings settings) => _settings = settings;
}
