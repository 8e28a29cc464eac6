/*
 * Creates the analytics listener and the event sources once its object is registered as
 * persistent, and keeps them until it is destroyed. Session events follow changes of the pause
 * state, with creation treated as a resume and quitting as a pause. Each configured scene
 * refreshes the crash metadata in the sink.
 */
using System.Security.Cryptography;
using System.Text;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Scenes;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Engine.Objects;
using Vek.Network.Client;
using Vek.Toolkit.Device;
using Vek.Toolkit.Scenes;

namespace Grimtread.Client.App.Analytics;

/// <summary>
/// Connects the analytics sink to the rest of the client and reports sessions and playing time. It survives scene changes.
/// </summary>
public sealed class AnalyticsManager(IAnalyticsSink sink) : Component
{
    private readonly AnalyticsPlaytime _playtime = new();
    private readonly CleanableKeeper _subscriptions = new();
    /// <summary>
    /// Starts as paused, so that the OnPause(false) call in OnCreated counts as a change and
    /// launches the first session start.
    /// </summary>
    private bool _pauseState = true;

    protected override void OnCreated()
    {
        if (!PersistentObjectsManager.AddSingle(Object))
            return;

        _subscriptions.Add(new EventObserver<SceneContextEvent>(OnSceneEvent));
        // Created before OnPause(false) runs, so that it already exists when the first session
        // event is launched.
        _subscriptions.Add(new AnalyticsListener(sink));
        _subscriptions.Add(new ClientEventsModule());
        _subscriptions.Add(new AnalyticsBattle());
        Log.Info("analytics :: ok");
        OnPause(false);
    }

    protected override void OnUpdate() => _playtime.Update();

    protected override void OnPause(bool isPaused)
    {
        // Drops repeats, so quitting while paused doesn't end the session twice.
        if (isPaused == _pauseState)
            return;

        _pauseState = isPaused;
        Log.Info($"pause {isPaused}");
        new SessionEvent(isStarted: !isPaused).Launch();
    }

    protected override void OnQuit() => OnPause(true);

    protected override void OnDestroyed() => _subscriptions.Cleanup();

    private void OnSceneEvent(SceneContextEvent e)
    {
        if (e.Type != SceneContextEvent.EventType.SceneConfigurated)
            return;

        // The device id logs the player in, so only its hash is recorded.
        var metadata = AnalyticsTool.ExtraUserData;
        metadata.Remove("lifetime");
        metadata["user_id"] = LocalProfile.Instance.User.LocalUserIdString;
        // Keeps the first 8 bytes of the hash, which gives 16 hex digits.
        metadata["user_device_id"] = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(DeviceId.Value)), 0, 8);
        metadata["server_ip"] = NetworkEngine.Instance.ConnectionConfig?.Host ?? "";
        sink.SetCrashMetadata(metadata);
    }
}
