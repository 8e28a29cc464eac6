using Grimtread.Model;
using Vek.Engine.Input;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.UI;

/// <summary>The gate for all developer shortcuts: development environment, Control held, and no input field focused.</summary>
public static class DeveloperKeys
{
    public static bool AreActive =>
        Application.Environment == Model.Environment.Development
        && (Keyboard.IsDown(Key.LeftControl) || Keyboard.IsDown(Key.RightControl))
        && InputField.Focused == null;

    public static bool WasPressed(Key key) => Keyboard.WasPressed(key) && AreActive;
}
