using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Vek.Engine.Drawing;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Lobby.Presentations;

/// <summary>
/// The layout that presentations share: a headline at the top, the name and a button at the bottom, the centre left free.
/// </summary>
internal sealed record PresentationTemplate(WindowFrame Frame, Button Main, Button Continue, Text Headline, Text Title)
{
    public static PresentationTemplate Create(string name, string headline)
    {
        var frame = WindowFrame.Empty(name);
        var root = frame.Root;
        var main = UIKit.Backdrop(root, Color.Clear);
        UIKit.TopFade(root, 340f);
        UIKit.BottomFade(root, 420f);
        var heading = UIKit.Title(root, headline, Theme.Huge).Tinted(Theme.OwnVehicle).Outlined().Across(Alignment.Top, -70f, 90f, 340f);
        UIParticles.Sparkles(heading.Transform, 1000f, 130f, rate: 14f);
        var title = UIKit.Title(root, "", 84f).Outlined(4f).Across(Alignment.Bottom, 176f, 104f, 80f);
        var next = UIKit.MainButton<Button>(root, "[ui_continue]").At(Alignment.Bottom, 0f, 50f, 440f, 108f);
        frame.BackKey.Pressed = next.Click;
        return new PresentationTemplate(frame, main, next, heading, title);
    }
}
