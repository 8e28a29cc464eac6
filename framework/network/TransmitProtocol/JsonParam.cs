using Newtonsoft.Json;
using Vek.Core.Json;

namespace Vek.Network.TransmitProtocol;

/// <summary>
/// A record as JSON text. Each object in it names its class by its registered short name; no other class is ever created.
/// </summary>
public sealed class JsonParam<T>(JsonSerializerSettings? settings, bool isOptional = false) : ParamsCollection(isOptional), IObjectParam
{
    private readonly StringParam _jsonData = new();
    private JsonSerializerSettings? _settings = settings;

    public JsonParam()
        : this(null)
    {
    }

    /// <summary>Every call makes a new object from the text.</summary>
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
