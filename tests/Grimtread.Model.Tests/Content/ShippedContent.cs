using Grimtread.Model.Loading;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Configuration;
using Vek.Core.Content;
using Vek.Testing;

namespace Grimtread.Model.Tests.Content;

/// <summary>Installs the shipped configuration process-wide until disposed.</summary>
internal sealed class ShippedContent : IDisposable
{
    private readonly ConfigFiles _files;

    /// <param name="changedFile">A file to modify for this test, such as "map.json".</param> <param name="change">Modifies the entries of
    /// that file.</param>
    public ShippedContent(string? changedFile = null, Action<JObject>? change = null)
    {
        using var log = new LogCapture();
        foreach (var (entity, storage) in GlobalConfig.GetConfigNotSingletoneBindings(Environment.Development, UserCategory.A))
        {
            var text = Read(entity.File);
            if (storage.FindFault(text) is { } fault)
                throw new InvalidDataException($"{entity.File}: {fault}");

            if (entity.File == changedFile)
            {
                var file = Parse(entity.File, text);
                change!((JObject)file["data"]!);
                text = file.ToString();
            }

            Texts.Add(entity.File, text);
            storage.InitConfigs(text, 1);
            Storages.Add(entity.File, storage);
        }

        Warnings = [.. log.Errors];
        _files = new ConfigFiles([.. Storages.Values]);
    }

    /// <summary>The config storages by file name.</summary>
    public Dictionary<string, IConfigStorage> Storages { get; } = [];

    /// <summary>The problems logged while loading the files.</summary>
    public IReadOnlyList<string> Warnings { get; }

    private Dictionary<string, string> Texts { get; } = [];

    /// <summary>Returns the raw JSON entries of a file.</summary>
    public JObject Entries(string file) => (JObject)Parse(file, Texts.GetValueOrDefault(file) ?? Read(file))["data"]!;

    public void Dispose() => _files.Dispose();

    private static string Read(string file) => File.ReadAllText(ContentFiles.PathOf("Configs/0", file));

    private static JObject Parse(string file, string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        try
        {
            return JObject.Load(reader);
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"{file}: {exception.Message}", exception);
        }
    }
}
