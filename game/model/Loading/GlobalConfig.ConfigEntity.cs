using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Localization;
using Vek.Core.Texts;

namespace Grimtread.Model.Loading;

public static partial class GlobalConfig
{
    /// <summary>One configuration file as one category of players sees it, for the code version that runs when this is made.</summary>
    public sealed class ConfigEntity
    {
        public ConfigEntity(string file, Environment environment, UserCategory userCategory, bool isOptional)
        {
            var gate = GetStaticGate(environment);
            var origin = gate.Contains("://") ? gate : "https://" + gate;
            var settings = $"{origin}/{environment.GetDescription()}/{Application.Version}/settings";

            File = file;
            CategoryId = userCategory;
            IsOptional = isOptional;
            Name = file.IndexOf('.') is > 0 and var end ? file[..end].Trim() : null;
            HasHost = gate.Length > 0;
            RemoteSeparate = $"{settings}/{(int)userCategory}/{file}";
            RemoteDefault = $"{settings}/0/{file}";
            LocalSeparate = $"Configs/{(int)userCategory}/{Name}";
            LocalDefault = $"Configs/0/{Name}";
        }

        /// <summary>The category's own copy on the configuration host.</summary>
        public string RemoteSeparate { get; }

        /// <summary>The copy for everybody.</summary>
        public string RemoteDefault { get; }

        /// <summary>False where no configuration host is set: there is nobody to ask.</summary>
        public bool HasHost { get; }

        /// <summary>The path below the folder of all configurations, such as "language/de.json": its name in version files.</summary>
        public string File { get; }

        /// <summary>The category's own copy in the content, without the ending.</summary>
        public string LocalSeparate { get; }

        public string LocalDefault { get; }

        /// <summary>The path without the ending.</summary>
        public string? Name { get; }

        /// <summary>The game also runs without.</summary>
        public bool IsOptional { get; }

        public UserCategory CategoryId { get; }
    }

    /// <summary>Which file fills which kind of storage, for each category. Only the loading and a change of language write here.</summary>
    public static class ConfigEntityCollection
    {
        private static readonly Dictionary<UserCategory, ConfigEntityCollector> Collectors = [];

        public static bool HasCategory(UserCategory userCategory) => Collectors.ContainsKey(userCategory);

        /// <summary>Once for each category.</summary>
        public static void AddCategory(UserCategory userCategory, IEnumerable<KeyValuePair<ConfigEntity, IConfigStorage>> bindings)
        {
            var collector = new ConfigEntityCollector();
            collector.InitConfigEntityCollection(bindings);
            Collectors.Add(userCategory, collector);
        }

        public static ConfigEntityCollector? GetEntityCollector(UserCategory userCategory) => Collectors.GetValueOrDefault(userCategory);

        /// <summary>The next loading brings the texts of this language.</summary>
        public static void UpdateLanguageEntity(LanguageType language, UserCategory userCategory)
        {
            GetEntityCollector(userCategory)?.SetLanguageEntity(language, userCategory);

            // Else the old language's version would pass for the new one's, and nothing would be loaded.
            ConfigStorageCollection.Instance.GetStorageCollector(userCategory)?.GetStorage<LocalizationStorage>()?.Reset();
        }

        /// <summary>For tests.</summary>
        public static void Reset() => Collectors.Clear();
    }

    public sealed class ConfigEntityCollector
    {
        private readonly Dictionary<Type, ConfigEntity> _entities = [];

        public void InitConfigEntityCollection(IEnumerable<KeyValuePair<ConfigEntity, IConfigStorage>> bindings)
        {
            foreach (var (entity, storage) in bindings)
                _entities.Add(storage.GetType(), entity);
        }

        public ConfigEntity? GetEntity(Type storageType) => _entities.GetValueOrDefault(storageType);

        /// <summary>Does nothing where no texts are kept.</summary>
        public void SetLanguageEntity(LanguageType language, UserCategory userCategory)
        {
            var texts = typeof(LocalizationStorage);
            if (_entities.ContainsKey(texts))
                _entities[texts] = LanguageEntity(language, Application.Environment, userCategory, isOptional: true);
        }
    }
}
