using System.ComponentModel;
using System.Globalization;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.UI.Dialogs;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Tasks;
using Vek.Network.Web;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.App.Loading;

public enum CheckVersionResult
{
    Undefined = 0,

    [Description("version_is_actual")]
    VersionIsActual = 1,

    [Description("version_lower_but_supported")]
    VersionLowerButSupported = 2,

    [Description("version_not_supported")]
    VersionNotSupported = 3,

    [Description("maintenance")]
    Maintenance = 4,
}

/// <summary>Asks the master server whether this version may play, and opens the update or maintenance window when it has to.</summary>
public sealed class CheckVersionTask(int version) : SubscribableTask<CheckVersionTask>
{
    /// <summary>The outcome of the check; Undefined when the task has failed.</summary>
    public CheckVersionResult Result { get; private set; }

    protected override void Activate()
    {
        base.Activate();
        new SendRequestTask(SendRequestTask.RequestType.GET, ClientConfig.MasterServer.VersionCheck(version), null).Launch(
            request => OnResponse(request.Response),
            _ =>
            {
                new LobbyEvent("error_load_game_version").Launch();
                OnResponse(null);
            });
    }

    private static void ReportStep(bool isPassed, string reason) =>
        new ConnectionEvent(ConnectionEvent.ConnectionEventStep.VersionCheck, isPassed, reason).Launch();

    private static void ShowUpdate(GameNeedUpdateEvent.VariationType variation, GameUpdateWindow.UpdateType type)
    {
        new GameNeedUpdateEvent(variation).Launch();
        UIManager.Instance.Show<GameUpdateWindow>(new GameUpdateWindowArgs(type));
    }

    private void OnResponse(string? text)
    {
        if (string.IsNullOrEmpty(text))
        {
            ReportStep(isPassed: false, "response_timeout");
            Fail();
            return;
        }

        CheckVersionModel? reply = null;
        try
        {
            reply = JsonConvert.DeserializeObject<CheckVersionModel>(text);
        }
        catch (JsonException)
        {
            Log.Error("json parse error, json = " + text[..Math.Min(text.Length, 200)].ReplaceLineEndings(" "));
            ReportStep(isPassed: false, "cannot_parse_response");
        }

        if (reply == null)
            Fail();
        else
            Apply(reply);
    }

    private void Apply(CheckVersionModel reply)
    {
        Log.Info($"Check version result = {reply.Result}; description = {reply.Description}");
        if (long.TryParse(reply.MinVersion, CultureInfo.InvariantCulture, out var min))
            AnalyticsState.Instance.CurMinVersion = $"{min / 100_000_000}.{min / 10_000 % 10_000}.{min % 10_000}";

        Result = reply.Result switch
        {
            0 => CheckVersionResult.VersionIsActual,
            1 => CheckVersionResult.VersionNotSupported,
            3 or -1 => CheckVersionResult.Maintenance,
            _ => CheckVersionResult.VersionLowerButSupported,
        };

        UpdateWindows();
        ReportStep(Result != CheckVersionResult.Maintenance, Result.GetDescription());
        Complete();
    }

    private void UpdateWindows()
    {
        var ui = UIManager.Instance;
        var isMaintenance = Result == CheckVersionResult.Maintenance;
        if (isMaintenance != ui.IsWindowOpened<MaintenanceWindow>())
        {
            var variation = isMaintenance ? GameNeedUpdateEvent.VariationType.Required : GameNeedUpdateEvent.VariationType.Optional;
            new GameNeedUpdateEvent(variation).Launch();
            if (isMaintenance)
                ui.Show<MaintenanceWindow>();
            else
                ui.DirectlyHide<MaintenanceWindow>();
        }

        if (Result == CheckVersionResult.VersionNotSupported)
            ShowUpdate(GameNeedUpdateEvent.VariationType.Required, GameUpdateWindow.UpdateType.Required);
        else if (Result == CheckVersionResult.VersionLowerButSupported)
            ShowUpdate(GameNeedUpdateEvent.VariationType.Optional, GameUpdateWindow.UpdateType.Optional);
    }

    /// <param name="MinVersion">The lowest supported version as major × 10^8 + minor × 10^4 + patch.</param>
    private sealed record CheckVersionModel(
        [JsonProperty("result")] int Result,
        [JsonProperty("description")] string? Description,
        [JsonProperty("min_version")] string? MinVersion);
}
