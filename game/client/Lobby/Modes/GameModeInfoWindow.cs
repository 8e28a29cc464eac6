/*
 * Shows the title, team text, description and pictures of one game mode in a dialog. Build lays
 * out the controls without knowing the mode; OnShow takes it from GameModeInfoWindowArgs and fills
 * them from GameModeTexts and GlobalRegistry. Since OnShow overwrites all five controls, nothing
 * of a mode shown earlier remains.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.UI;
using Grimtread.Model;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Modes;

public sealed record GameModeInfoWindowArgs(GameMode GameMode) : IWindowArgs;

/// <summary>Describes a game mode.</summary>
[Window(WindowItemType.Popup)]
public sealed class GameModeInfoWindow : Window
{
    public required Text LabelTitle { get; init; }

    public required Text LabelTeam { get; init; }

    public required Text LabelDescription { get; init; }

    public required Image ImageIcon { get; init; }

    public required Image ImageBackground { get; init; }

    public static SceneObject Build()
    {
        // The title is empty here because OnShow writes it through LabelTitle, which is this
        // frame's own title.
        var frame = WindowFrame.Dialog("game mode info", "", 1000f, 780f).HidingOnClose();
        return frame.Attach(new GameModeInfoWindow
        {
            LabelTitle = frame.Title,
            ImageBackground = UIKit.Cover(frame.Body, "title").Across(Alignment.Top, 10f - WindowFrame.HeaderHeight, 420f, 3f),
            ImageIcon = UIKit.Icon(frame.Body, "mode-battle_io").At(Alignment.TopLeft, 50f, -584f, 140f, 140f),
            LabelTeam = UIKit.Title(frame.Body, "").Tinted(Theme.OwnVehicle).Aligned(Alignment.Left)
                .At(Alignment.TopLeft, 226f, -558f, 730f, 52f),
            LabelDescription = UIKit.Label(frame.Body, "", Theme.Medium).Tinted(Theme.TextStrong).Aligned(Alignment.TopLeft).Wrapped()
                .At(Alignment.TopLeft, 226f, -618f, 730f, 130f),
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        // The arguments are mandatory: null ends in a NullReferenceException, another argument
        // type in an InvalidCastException.
        var mode = ((GameModeInfoWindowArgs)args!).GameMode;
        LabelTitle.Value = GameModeTexts.Title(mode);
        LabelTeam.Value = GameModeTexts.Team(mode);
        LabelDescription.Value = GameModeTexts.Description(mode);
        // GlobalRegistry must be set up before the window is shown, as its instance is used
        // without a null check.
        ImageIcon.Sprite = GlobalRegistry.Instance!.GetGameModeIcon(mode);
        ImageBackground.Sprite = GlobalRegistry.Instance.GetGameModeBackground(mode);
    }
}
