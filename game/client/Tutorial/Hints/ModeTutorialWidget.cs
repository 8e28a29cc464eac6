using Grimtread.Client.Hud;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.UI;
using Grimtread.Model;
using Vek.Core.Cleaning;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Hints;

/// <summary>A one-line hint that pulses during the first battles of a game mode, driven by a script.</summary>
public abstract class ModeTutorialWidget : Window
{
    internal const float BannerWidth = 1160f;
    internal const float BannerHeight = 96f;

    // Below a vehicle that starts at the near border.
    internal const float BannerBottom = 40f;

    private const float EntranceSeconds = 0.5f;
    private const float ReadingSeconds = 6f;
    private const float AsideScale = 0.6f;

    // Puts the shrunken banner on the screen's lower edge.
    private const float AsideY = BannerHeight * (AsideScale - 1f) / 2f - BannerBottom + 4f;

    private CancellationTokenSource? _script;

    public Transform ContainerIdle { get; init; } = null!;

    public CanvasGroup Canvas { get; init; } = null!;

    public Text Label { get; init; } = null!;

    /// <summary>The widget's event subscriptions, which end when it closes.</summary>
    protected CleanableKeeper Observers { get; } = new();

    public static SceneObject Build<T>() where T : ModeTutorialWidget, new()
    {
        var root = UIKit.Layer(typeof(T).Name);
        var idle = UIKit.Group(root, "idle").At(Alignment.Bottom, 0f, BannerBottom, BannerWidth, BannerHeight);
        var label = Banner(idle, "");
        return root.AsWindow(new T { ContainerIdle = idle, Canvas = label.Transform.Parent!.AddGroup(0f), Label = label });
    }

    public override void OnShow(IWindowArgs? args)
    {
        StopScript();
        _script = new CancellationTokenSource();
        new Sequence(this)
            .Append(ContainerIdle.TweenScale(1.03f, 0.5f))
            .Append(ContainerIdle.TweenScale(0.98f, 0.7f))
            .Ease(Ease.InSine)
            .Loop();
        Handle(_script.Token).Forget();
    }

    /// <summary>Shows a text with the entrance animation; null hides the banner.</summary>
    public void Show(string? key)
    {
        Label.Value = key == null ? "" : Localization.ForDevice(key);
        (Canvas.Alpha, Canvas.Transform.LocalScale, Canvas.Transform.LocalPosition) = (0f, Vector3.One * 1.5f, Vector3.Zero);
        Canvas.TweenAlpha(key == null ? 0f : 1f, EntranceSeconds);
        Canvas.Transform.TweenScale(1f, EntranceSeconds);
    }

    /// <summary>Creates a banner that fills its parent, and returns its text.</summary>
    internal static Text Banner(Transform parent, string text) =>
        UIKit.Label(HudParts.Band(parent).Filling().Rect, text, 38f).Tinted(Theme.OwnVehicle).OverScene().Filling(90f, 8f, 90f, 8f);

    protected static bool IsHeroKill(Character victim) => victim.DamagerOwnerId == OwnerManager.Instance.GetHeroOwner()?.OwnerId;

    protected abstract Task Handle(CancellationToken cancellation);

    protected void Complete() => UIManager.Instance.DirectlyHide(this);

    /// <summary>Shows the text, or closes the widget and returns false when the player has already finished a battle of the mode.</summary>
    protected bool ShowUnlessTrained(GameMode mode, string key)
    {
        var isTrained = InternalLocalProfile.IsGameModeTrained(mode);
        if (isTrained)
            Complete();
        else
            ShowForBattle(key);
        return !isTrained;
    }

    protected override void OnDisabled() => StopScript();

    /// <summary>Shows a text that may stay for the whole battle: once it has been read, it shrinks to the edge of the screen.</summary>
    protected void ShowForBattle(string key)
    {
        Show(key);
        new Sequence(this)
            .Gap(ReadingSeconds)
            .Append(Canvas.Transform.TweenScale(AsideScale, EntranceSeconds))
            .Join(Canvas.Transform.TweenLocalPosition(Vector3.Up * AsideY, EntranceSeconds));
    }

    private void StopScript()
    {
        _script?.Cancel();
        Observers.Cleanup();
        Tween.Kill(this);
    }
}
