using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.UI.Dialogs;

/// <summary>The layout of message dialogs: an icon and a paragraph, with room for one row of buttons below.</summary>
public static class MessageTemplate
{
    public const float Width = 900f;
    public const float Height = 520f;

    /// <summary>Adds icon and paragraph to the frame and returns the paragraph.</summary>
    public static Text AddMessage(this WindowFrame frame, string icon, string text)
    {
        UIKit.Icon(frame.Body, icon).Tinted(Theme.OwnVehicle).At(Alignment.Top, 0f, -146f, 80f, 80f);
        return UIKit.Label(frame.Body, text, Theme.Medium).Tinted(Theme.TextStrong).Wrapped().Across(Alignment.Top, -236f, 120f, 60f);
    }

    /// <summary>Places a button in the row at the bottom: -1 is left, 0 the centre, 1 right.</summary>
    public static T InButtonRow<T>(this T button, int slot) where T : Button => button.At(Alignment.Bottom, slot * 205f, 40f, 380f, 96f);
}
