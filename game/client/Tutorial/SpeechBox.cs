using Grimtread.Client.Hud;
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Tutorial;

/// <summary>The instructor's portrait and a line of text. It never catches the pointer.</summary>
public sealed class SpeechBox : Component
{
    public required Text Label { get; init; }

    public required CanvasGroup Group { get; init; }

    public required Transform Portrait { get; init; }

    public static SpeechBox Create(Transform parent)
    {
        var box = UIKit.Decor(parent, "speech").Rect;
        var speech = box.Object.Add(new SpeechBox
        {
            Group = box.AddGroup(0f),
            Portrait = UIKit.Icon(box, "instructor").At(Alignment.Left, -56f, 0f, 160f, 160f).Transform,
            Label = UIKit.Label(box, "", 34f).Tinted(Theme.PanelDeep).Wrapped(),
        });
        speech.KeepFooterFree(0f);
        return speech;
    }

    /// <summary>Keeps a strip below the text free, <paramref name="height"/> units high.</summary>
    public void KeepFooterFree(float height) => Label.Filling(124f, 16f + height, 28f, 12f);

    public void Appear(string text)
    {
        Label.Value = text;
        (Group.Alpha, Transform.LocalScale, Portrait.LocalScale) = (0f, Vector3.One * 0.85f, Vector3.One * 0.5f);
        Group.TweenAlpha(1f, 0.15f);
        Transform.TweenScale(1f, 0.3f).Ease(Ease.OutBack);
        Portrait.TweenScale(1f, 0.35f).Ease(Ease.OutBack);
    }

    public void Disappear() => Group.TweenAlpha(0f, 0.25f);
}
