using Grimtread.Client.Platform.Storage;
using Grimtread.Client.UI;
using Vek.Cloud.Client.Players;
using Vek.Engine.Drawing;
using Vek.Engine.UI;
using Vek.Toolkit.Device;
using Vek.Toolkit.Scenes;

namespace Grimtread.Client.Developer;

/// <summary>A strip over every scene with the user id and the kinds of login that the device has.</summary>
public sealed class DebugOverlayWidget : SceneSingleton<DebugOverlayWidget>
{
    public required Text Label { get; init; }

    /// <summary>Creates the strip unless it exists. It stays until the process ends.</summary>
    public static void Create()
    {
        if (IsInstantiated)
            return;

        var canvas = Canvas.Create(nameof(DebugOverlayWidget), DeveloperTemplates.OverlayOrder);
        var strip = UIKit.Solid(canvas.Transform, Color.White).Across(Alignment.Top, -25f, 44f);
        var label = UIFactory.Label(strip.Transform, "", Theme.Medium, Theme.TextOnBright).Filling();
        canvas.Object.Add(new DebugOverlayWidget { Label = label }).Object.SurviveSceneChange();
    }

    public static string GetText() =>
        $"user id = {Hero.Instance.UserId}; auth = [{Mark(DeviceId.Value, 'D')}{Mark(LocalStorage.GetFacebookId(), 'F')}"
        + $"{Mark(LocalStorage.GetGoogleId(), 'G')}{Mark(LocalStorage.GetAppleId(), 'A')}]; ";

    protected override void OnUpdate() => Label.Value = GetText();

    private static char Mark(string? id, char letter) => string.IsNullOrEmpty(id) ? '-' : letter;
}
