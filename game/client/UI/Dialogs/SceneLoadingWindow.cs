using Grimtread.Client.App.Loading;
using Grimtread.Client.UI.Buttons;
using Vek.Core.Events;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI.Dialogs;

/// <summary>The title screen of the loading scene, with the progress of the loading pipeline.</summary>
[Window(WindowItemType.Window)]
public sealed class SceneLoadingWindow : Window
{
    private readonly EventObserver<LoadingSceneProgressEvent> _progressObserver = new();
    private readonly EventObserver<GameNeedUpdateEvent> _updateObserver = new();

    public required Slider ImageFill { get; init; }

    public required Text LabelProgress { get; init; }

    public required Text LabelError { get; init; }

    public required SceneObject LoadingContainer { get; init; }

    public required Text VersionLabel { get; init; }

    public required Button ButtonReport { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer("scene loading");
        BuildTitle(root);

        var loading = UIKit.Group(root, "loading");
        UIKit.Label(loading, "[ui_loading]", Theme.Medium).Tinted(Theme.TextStrong).Aligned(Alignment.Left)
            .At(Alignment.Bottom, -220f, 104f, 440f, 48f);
        var version = UIKit.Label(root, "").Aligned(Alignment.Right).At(Alignment.BottomRight, -32f, 20f, 240f, 40f);
        DebugReportingWidget.Create(version.Transform);
        return root.Object.Add(new SceneLoadingWindow
        {
            ImageFill = UIFactory.Bar(loading).At(Alignment.Bottom, 0f, 62f, 900f, 38f),
            LabelProgress = UIKit.Title(loading, "").Aligned(Alignment.Right).At(Alignment.Bottom, 340f, 104f, 200f, 48f),
            LabelError = UIKit.Label(loading, "", 28f).Tinted(Theme.Enemy).At(Alignment.Bottom, 0f, 12f, 1100f, 44f),
            LoadingContainer = loading.Object,
            VersionLabel = version,
            ButtonReport = UIKit.QuietButton<ButtonWidget>(root, "[ui_report_problem]", Theme.Small)
                .At(Alignment.BottomLeft, 32f, 24f, 340f, 68f).Hidden(),
            CoroutineAnimation = false,
        }).Object;
    }

    public override void OnShow(IWindowArgs? args)
    {
        VersionLabel.Value = ClientVersion.VersionEnvironment;
        ShowProgress(0f);
    }

    protected override void OnCreated() => ButtonReport.Clicked += DebugReportingWidget.SendReport;

    protected override void OnEnabled()
    {
        LabelError.Object.SetActive(false);
        _progressObserver.Subscribe(OnProgress);
        _updateObserver.Subscribe(OnNeedUpdate);
    }

    protected override void OnDisabled()
    {
        _progressObserver.Unsubscribe();
        _updateObserver.Unsubscribe();
    }

    private static void BuildTitle(RectTransform root)
    {
        UIKit.Cover(root, "title");
        UIKit.BottomFade(root, 300f);
        var logo = UIFactory.Box(root, "logo").At(Alignment.Top, 0f, -44f, 1400f, 170f);
        UIKit.Title(logo, "Grim Tread", 160f).Tinted(Theme.PanelDeep).Outlined(7f).Filling(0f, -10f, 0f, 10f);
        UIKit.Title(logo, "Grim Tread", 160f).Outlined(7f).Filling();
        for (var i = -12; i <= 12; i++)
        {
            var strength = 1f - MathF.Abs(i) / 13f;
            UIKit.Icon(logo, "tread").Tinted(Theme.OwnVehicle.WithAlpha(strength)).At(Alignment.Bottom, i * 38f, -56f, 30f, 40f);
        }
    }

    private void OnProgress(LoadingSceneProgressEvent e)
    {
        LabelError.Object.SetActive(false);
        ShowProgress(e.Progress);
    }

    private void OnNeedUpdate(GameNeedUpdateEvent e) =>
        LoadingContainer.SetActive(e.Variation == GameNeedUpdateEvent.VariationType.Optional);

    private void ShowProgress(float progress)
    {
        LabelProgress.Value = $"{(int)(progress * 100f)}%";
        ImageFill.Value = progress;
    }
}
