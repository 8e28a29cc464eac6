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
    private const float EntranceSeconds = 0.5f;

    private CancellationTokenSource? _script;

    public Transform ContainerIdle { get; init; } = null!;

    public CanvasGroup Canvas { get; init; } = null!;

    public Text Label { get; init; } = null!;

    /// <summary>The widget's event subscriptions, which end when it closes.</summary>
    protected CleanableKeeper Observers { get; } = new();

    public static SceneObject Build<T>() where T : ModeTutorialWidget, new()
    {
        var root = UIKit.Layer(typeof(T).Name);
        var idle = AtLowerEdge(UIKit.Group(root, "idle"));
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
        (Canvas.Alpha, Canvas.Transform.LocalScale) = (0f, Vector3.One * 1.5f);
        Canvas.TweenAlpha(key == null ? 0f : 1f, EntranceSeconds);
        Canvas.Transform.TweenScale(1f, EntranceSeconds);
    }

    /// <summary>Places a hint on the screen's lower edge, where it can stay for a whole battle without covering a vehicle.</summary>
    internal static RectTransform AtLowerEdge(RectTransform hint) => hint.At(Alignment.Bottom, 0f, 6f, 980f, 62f);

    /// <summary>Creates a banner that fills its parent, and returns its text.</summary>
    internal static Text Banner(Transform parent, string text) =>
        UIKit.Label(HudParts.Band(parent).Filling().Rect, text, 34f).Tinted(Theme.OwnVehicle).OverScene().Filling(90f, 4f, 90f, 4f);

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
            Show(key);
        return !isTrained;
    }

    protected override void OnDisabled() => StopScript();

    private void StopScript()
    {
        _script?.Cancel();
        Observers.Cleanup();
        Tween.Kill(this);
    }
}
