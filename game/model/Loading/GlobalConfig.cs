using Grimtread.Model.Abilities;
using Grimtread.Model.Bots;
using Grimtread.Model.Chat;
using Grimtread.Model.Emojis;
using Grimtread.Model.Maps;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Grimtread.Model.Tutorials;
using Grimtread.Model.Vehicles;
using Grimtread.Model.Waves;
using Vek.Core.Configuration;
using Vek.Core.Localization;
using Vek.Core.Texts;

namespace Grimtread.Model.Loading;

/// <summary>The list of the game's config files, and where they are loaded from.</summary>
public static partial class GlobalConfig
{
    /// <summary>The game's id at the master server.</summary>
    public const string ApplicationIdentifier = "grimtread";

    /// <summary>The files in load order: the versions first, and each file after those that its defaults read.</summary>
    private static readonly (string File, Func<IConfigStorage> MakeStorage)[] Files =
    [
        ("version.json", () => new RemoteConfigVersionStorage()),
        ("game.json", () => new GameConfigStorage()),
        ("play.json", () => new PlayConfigStorage()),
        ("match_making.json", () => new MatchMakingConfigStorage()),
        ("map.json", () => new MapConfigStorage()),
        ("bot.json", () => new BotConfigStorage()),
        ("vehicle.json", () => new VehicleConfigStorage()),
        ("vehicle_talents.json", () => new VehicleTalentsConfigStorage()),
        ("vehicle_upgrade_requirement.json", () => new VehicleUpgradeRequirementsStorage()),
        ("vehicle_upgrade.json", () => new VehicleUpgradeConfigStorage()),
        ("ability.json", () => new AbilityConfigStorage()),
        ("ability_upgrade.json", () => new AbilityUpgradeConfigStorage()),
        ("navi.json", () => new NavigationConfigStorage()),
        (LanguageFile, () => new LocalizationStorage()),
        ("censor.json", () => new CensorConfigStorage()),
        ("emoji.json", () => new EmojiConfigStorage()),
        ("tutorial.json", () => new TutorialConfigStorage()),
        ("io_mode.json", () => new IOModeConfigStorage()),
    ];

    // Placeholder for the file of the player's language.
    private const string LanguageFile = "language";

    /// <summary>The supported languages; the first is the fallback.</summary>
    public static IReadOnlyList<LanguageType> Languages { get; } =
        [LanguageType.English, LanguageType.German, LanguageType.Ukrainian, LanguageType.Czech, LanguageType.Polish];

    public static string AttributionIdentifier => OutsideServices.Current.AttributionIdentifier;

    public static string StaticGateDevelopment => OutsideServices.Current.StaticGateDevelopment;

    public static string StaticGateBeta => OutsideServices.Current.StaticGateBeta;

    public static string ApiGateDevelopment => OutsideServices.Current.ApiGateDevelopment;

    public static string ApiGateBeta => OutsideServices.Current.ApiGateBeta;

    /// <summary>The host of the configuration files; empty when there is none.</summary>
    public static string GetStaticGate(Environment environment) => Choose(environment, StaticGateDevelopment, StaticGateBeta);

    /// <summary>The master server's address. Both deployments share it.</summary>
    public static string GetApiGate(Environment environment, Deployment deployment) => Choose(environment, ApiGateDevelopment, ApiGateBeta);

    /// <summary>Every configuration file with a new, empty storage for it, in the order of loading.</summary>
    public static OrderedDictionary<ConfigEntity, IConfigStorage> GetConfigNotSingletoneBindings(
        Environment environment, UserCategory userCategory)
    {
        var language = LocalPlayer.CurrentOrNull?.Language ?? LanguageType.English;
        var bindings = new OrderedDictionary<ConfigEntity, IConfigStorage>();
        foreach (var (file, makeStorage) in Files)
        {
            var entity = file == LanguageFile
                ? LanguageEntity(language, environment, userCategory, isOptional: true)
                : new ConfigEntity(file, environment, userCategory, isOptional: false);
            bindings.Add(entity, makeStorage());
        }

        return bindings;
    }

    /// <summary>Returns the file that fills this type of storage, or null.</summary>
    public static ConfigEntity? GetEntity(Environment environment, IConfigStorage storage, UserCategory userCategory) =>
        GetConfigNotSingletoneBindings(environment, userCategory).FirstOrDefault(file => file.Value.GetType() == storage.GetType()).Key;

    /// <summary>Returns the required English language file, for the screens shown before the player's language is loaded.</summary>
    public static ConfigEntity GetLanguageDefaultEntity(Environment environment, UserCategory userCategory) =>
        LanguageEntity(Languages[0], environment, userCategory, isOptional: false);

    /// <summary>The language's code in file names.</summary>
    public static string GetLanguageConfigName(LanguageType language) => LanguageCode.Get(ValidateLanguage(language));

    /// <summary>Returns the language if it is supported, else English.</summary>
    public static LanguageType ValidateLanguage(LanguageType language) => Languages.Contains(language) ? language : Languages[0];

    private static ConfigEntity LanguageEntity(LanguageType language, Environment environment, UserCategory category, bool isOptional) =>
        new($"language/{GetLanguageConfigName(language)}.json", environment, category, isOptional);

    private static string Choose(Environment environment, string development, string beta) => environment switch
    {
        Environment.Development => development,
        Environment.Beta => beta,
        _ => throw new ArgumentOutOfRangeException(nameof(environment), environment, "no such environment"),
    };
}
