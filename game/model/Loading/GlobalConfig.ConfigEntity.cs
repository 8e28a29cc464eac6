using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Localization;
using Vek.Core.Registry;
using Vek.Core.Texts;

namespace Grimtread.Model.Loading;

public static partial class GlobalConfig
{
    /// <summary>The locations of one config file for one user category, under the current code version.</summary>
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
            Host = gate;
            RemoteSeparate = $"{settings}/{(int)userCategory}/{file}";
            RemoteDefault = $"{settings}/0/{file}";
            LocalSeparate = $"Configs/{(int)userCategory}/{Name}";
            LocalDefault = $"Configs/0/{Name}";
        }

        /// <summary>URL of the category's own copy on the config host.</summary>
        public string RemoteSeparate { get; }

        /// <summary>URL of the shared copy on the config host.</summary>
        public string RemoteDefault { get; }

        /// <summary>The config host as it is set; empty if there is none.</summary>
        public string Host { get; }

        public bool HasHost => Host.Length > 0;

        /// <summary>The path under the config folder, such as "language/de.json", which is also its key in version files.</summary>
        public string File { get; }

        /// <summary>Content path of the category's own copy, without the extension.</summary>
        public string LocalSeparate { get; }

        public string LocalDefault { get; }

        /// <summary>The file's path without the extension.</summary>
        public string? Name { get; }

        /// <summary>Whether the game can run without the file.</summary>
        public bool IsOptional { get; }

        public UserCategory CategoryId { get; }

        /// <summary>The last fault of the host's file, with the version that the host lists for it, or null.</summary>
        internal (int Version, string Description)? HostFault { get; set; }
    }

    /// <summary>Maps storage types to config files, per user category. Only loading and a language change modify it.</summary>
    public static class ConfigEntityCollection
    {
        private static readonly Dictionary<UserCategory, ConfigEntityCollector> Collectors = [];

        static ConfigEntityCollection() => ProcessState.OnReset(Reset);

        public static bool HasCategory(UserCategory userCategory) => Collectors.ContainsKey(userCategory);

        /// <summary>Registers a category's files; call it once per category.</summary>
        public static void AddCategory(UserCategory userCategory, IEnumerable<KeyValuePair<ConfigEntity, IConfigStorage>> bindings)
        {
            var collector = new ConfigEntityCollector();
            collector.InitConfigEntityCollection(bindings);
            Collectors.Add(userCategory, collector);
        }

        public static ConfigEntityCollector? GetEntityCollector(UserCategory userCategory) => Collectors.GetValueOrDefault(userCategory);

        /// <summary>Switches the language file, which takes effect at the next load.</summary>
        public static void UpdateLanguageEntity(LanguageType language, UserCategory userCategory)
        {
            GetEntityCollector(userCategory)?.SetLanguageEntity(language, userCategory);

            // Otherwise the old language's version would count as up to date, and nothing would be loaded.
            ConfigStorageCollection.Instance.GetStorageCollector(userCategory)?.GetStorage<LocalizationStorage>()?.Reset();
        }

        /// <summary>Clears all categories, for tests.</summary>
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

        /// <summary>Switches the language file; does nothing if there is no localization storage.</summary>
        public void SetLanguageEntity(LanguageType language, UserCategory userCategory)
        {
            var texts = typeof(LocalizationStorage);
            if (_entities.ContainsKey(texts))
                _entities[texts] = LanguageEntity(language, Application.Environment, userCategory, isOptional: true);
        }
    }
}
