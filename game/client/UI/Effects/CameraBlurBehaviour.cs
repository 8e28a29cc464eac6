using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Scenes;

namespace Grimtread.Client.UI.Effects;

/// <summary>The scene's switch for the blurred backdrop behind popups. Does nothing in a scene without one.</summary>
public sealed class CameraBlurBehaviour : SceneSingleton<CameraBlurBehaviour>
{
    /// <summary>Dims a blurred scene so that panels and texts stand out against it.</summary>
    public static readonly Color Tint = new(0.36f, 0.41f, 0.52f);

    public required SceneObject Backdrop { get; init; }

    public static CameraBlurBehaviour Create(Transform canvas)
    {
        var root = UIKit.Group(canvas, "camera blur");
        return root.Object.Add(
            new CameraBlurBehaviour { Backdrop = UIKit.Group(root, "backdrop").Object.Add(new BlurredBackdrop { Color = Tint }).Object });
    }

    public static void Show() => Instance?.Backdrop.SetActive(true);

    public static void Hide() => Instance?.Backdrop.SetActive(false);

    protected override void OnCreated() => Backdrop.SetActive(false);
}
