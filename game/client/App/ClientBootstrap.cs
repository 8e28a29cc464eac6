using Grimtread.Client.App.Analytics;
using Grimtread.Client.App.Scenes;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Art.Terrain;
using Grimtread.Client.Battle;
using Grimtread.Client.Bots;
using Grimtread.Client.Developer;
using Grimtread.Client.Hud;
using Grimtread.Client.Lobby;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.Session.Statistics;
using Grimtread.Client.Social.Friends;
using Grimtread.Client.Tutorial;
using Grimtread.Client.UI;
using Grimtread.Client.Vehicles;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Model.Battle.Entities;
using Grimtread.Model.Loading;
using Grimtread.Model.Rules;
using System.Runtime.CompilerServices;
using Vek.Cloud.Client;
using Vek.Cloud.Client.Players;
using Vek.Core.Collections;
using Vek.Core.Localization;
using Vek.Core.Metering;
using Vek.Core.Registry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;
using Vek.Engine.Storage;
using Vek.Network;
using Vek.Simulation.Client;
using Vek.Simulation.Servers;
using Vek.Simulation.World;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Diagnostics;
using Vek.Toolkit.Windows;
using Application = Grimtread.Model.Application;
using LocalPlayer = Grimtread.Model.LocalPlayer;

namespace Grimtread.Client.App;

/// <summary>Wires the client up on a running engine host: templates, scenes, managers and the hooks of the lower layers.</summary>
public static class ClientBootstrap
{
    /// <summary>Starts the game in its loading scene.</summary>
    public static void Start(ClientOptions options)
    {
        Initialize(options);
        EngineScenes.Load(SceneName.LoadingScene.GetDescription());
    }

    /// <summary>Prepares everything but loads no scene and no configuration.</summary>
    /// <exception cref="InvalidOperationException">A hook was left unset; the message names it.</exception>
    public static void Initialize(ClientOptions options)
    {
        RegisterTemplates();
        ClientScenes.Register();
        MapScenes.Register();
        LocalPlayer.Install(new ClientPlayer());
        new GameInitializationTask(options.Environment).Launch();
        InstallHooks(options);
        BattleBindings.Install();
        RequireHooks();

        var sink = options.AnalyticsSink ?? new FileAnalyticsSink(Path.Combine(UserFolder.Files, "analytics.jsonl"));
        new SceneObject("analytics").Add(new AnalyticsManager(sink)).Object.Add<AnalyticsCounters>();
        AudioAmbientPlayer.Create();
        if (options.Environment == Model.Environment.Development)
            DeveloperTemplates.CreateNetworkOverlay();
    }

    /// <summary>Registers the templates of all windows, models and effects. They are built on first use.</summary>
    public static void RegisterTemplates()
    {
        ShippedRegistries.Register();
        UITemplates.Register();
        BattleTemplates.Register();
        VehiclesTemplates.Register();
        HudTemplates.Register();
        BotTemplates.Register();
        LobbyTemplates.Register();
        TutorialTemplates.Register();
        AppTemplates.Register();
        DeveloperTemplates.Register();
    }

    /// <summary>Ends the client with its host and clears all process-wide state, so that a test can start it again.</summary>
    public static void Reset()
    {
        EngineHost.Current?.Quit();
        OfflineBattleServer.Stop();
        EngineHost.Current?.Dispose();
        ProcessState.Reset();
    }

    /// <summary>Hands the loaded game configuration to the lower layers, which can't read it themselves.</summary>
    internal static void ApplyGameConfig()
    {
        var config = GameConfigStorage.ConfigModel;
        NetworkPool.IsEnabled = config.Common.IsNetworkPoolEnabledOnClient;
        GameConfig.Synchronization.MaxLagExtrapolation = config.Synchronization.ClientMaxLagExtrapolation;
        GameConfig.Synchronization.CharacterTeleportTimeout = config.Synchronization.ClientCharacterTeleportTimeout;
        GameConfig.Synchronization.ExtrapolationForce = config.Synchronization.ClientExtrapolationForce;
        GameConfig.Synchronization.MinStrafe = config.Shooting.MinStrafe;
        GameConfig.Synchronization.MaxStrafe = config.Shooting.MaxStrafe;

        var speed = config.GameSpeed;
        var margins = speed.GameSpeedMargins.ConvertAll(m => new GameSpeedMargin(m.MinFps, m.MaxFps, m.MinFpsSpeed, m.MaxFpsSpeed));
        GameSpeedController.Settings = new GameSpeedSettings(margins, speed.GameSpeedChangeSpeed, speed.DeltaFps);
    }

    private static void InstallHooks(ClientOptions options)
    {
        ProcessState.OnReset(ClearHooks);
        SavedConfigs.Folder = UserFolder.Files;
        LocalizationManager.FindStorage = () => Application.Get<LocalizationStorage>(ABTestConfiguration.UserCategory);
        NetworkDebug.ShowAtStart = options.ShowDebugNetworkAtStart;
        NetworkDebug.Statistics = NetworkStatsManager.Instance;
        OwnerManager.Instance.HeroUserId = () => Hero.Instance.UserId;
        IntentDataManager.Instance.IntentData = options.LaunchLink;
        SceneTransitionManager.Instance.GetServerStart = options.GetServerStart;

        // However a battle ends, the next one must not inherit its world.
        var events = CloudEngine.Instance.Events;
        var gameplay = GameplayManager.Instance;
        events.OnScenarioChainStoped += gameplay.Clear;
        events.OnScenarioChainFailed += gameplay.Clear;
        events.OnGameServerDisconnected += _ => gameplay.Clear();
        events.OnRoomLeft += gameplay.Clear;
    }

    /// <summary>Clears all static hooks, including those of the templates, the bindings and the first battle.</summary>
    private static void ClearHooks()
    {
        SavedConfigs.Folder = null;
        LocalizationManager.FindStorage = null;
        (NetworkDebug.ShowAtStart, NetworkDebug.Statistics) = (false, null);
        Window.ShowSound = null;
        EntityConfigurator.Views = null;
        (AbilityManager.ValidateInput, AbilityManager.OnInvalidInput) = (null, null);
    }

    /// <summary>Throws if a static hook is still unset. An unset hook would otherwise fail silently.</summary>
    private static void RequireHooks()
    {
        Require(Window.ShowSound);
        Require(EntityConfigurator.Views);
        Require(CharacterManager.Instance.AddCharacterMovement);
        Require(DynamicObstacleSyncManager.Instance.SendChangesRequest);
    }

    private static void Require(object? hook, [CallerArgumentExpression(nameof(hook))] string name = "")
    {
        if (hook == null)
            throw new InvalidOperationException($"The client can't start: {name} is not set");
    }
}
