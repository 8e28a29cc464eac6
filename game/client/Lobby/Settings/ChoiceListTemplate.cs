using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Lobby.Settings;

/// <summary>The layout of a dialog that offers a column of choices.</summary>
internal static class ChoiceListTemplate
{
    private const float Top = 146f;
    private const float Pitch = 108f;

    public static WindowFrame CreateFrame(string name, string title, int choices) =>
        WindowFrame.Dialog(name, title, 680f, Top + choices * Pitch + 20f).HidingOnClose();

    public static ButtonWidget AddChoice(this WindowFrame frame, int index, string text) =>
        UIKit.QuietButton<ButtonWidget>(frame.Body, text).Across(Alignment.Top, -Top - index * Pitch, 90f, 44f);

    public static void ShowChosen(Button button, bool isChosen)
    {
        button.Get<Image>()!.Sprite = Sprite.Load(isChosen ? "button-main" : "button");
        UIFactory.Caption(button).Color = isChosen ? Theme.TextOnBright : Theme.TextStrong;
    }
}
