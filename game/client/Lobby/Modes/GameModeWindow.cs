/*
 * Offers one item per entry of Modes and stores the choice in BattleRotationManager. OnShow blurs
 * the lobby, raises the gold counter and hands each item the OnModeChosen callback. A choice, the
 * close button and a click on the background all end in Close, which removes the blur and returns
 * to the main interface.
 */
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.UI;
using Grimtread.Model;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Modes;

/// <summary>Lets the player choose the game mode.</summary>
[Window(WindowItemType.Window)]
public sealed class GameModeWindow : Window
{
    private const float ItemStride = GameModeWindowItem.Width + 28f;

    /// <summary>
    /// The order is the order of the items from left to right. LobbySceneBuilder also preloads the
    /// backgrounds of these modes, so a new entry affects both.
    /// </summary>
    public static readonly IReadOnlyList<GameMode> Modes =
        [GameMode.BattleIO, GameMode.TeamDeathmatch, GameMode.ControlSectors, GameMode.BattleRoyal];

    public required Button ButtonClose { get; init; }

    public required Button ButtonBackground { get; init; }

    public required IReadOnlyList<GameModeWindowItem> Items { get; init; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Screen("game modes", "[ui_lobby_select_mode]");
        var background = UIKit.Backdrop(frame.Root, Theme.PanelDeep.WithAlpha(0.35f));
        // The backdrop is created after the frame's own parts, so it is moved to the first place
        // to lie behind them.
        background.Transform.SiblingIndex = 0;
        return frame.Attach(
            new GameModeWindow { ButtonClose = frame.Close, ButtonBackground = background, Items = [.. Modes.Select(AddItem)] });

        // Centers the row for any number of modes: with four, the items sit at -1.5, -0.5, 0.5 and
        // 1.5 strides.
        GameModeWindowItem AddItem(GameMode mode, int index) => GameModeWindowItem.Create(frame.Body, mode)
            .At(Alignment.Center, (index - (Modes.Count - 1) / 2f) * ItemStride, -30f, GameModeWindowItem.Width,
                GameModeWindowItem.Height);
    }

    public override void OnShow(IWindowArgs? args)
    {
        LobbyBlurWidget.Show();
        // The counter may not exist yet, in which case this does nothing.
        UIManager.Instance.GetWindow<ResourcesGroupWidget>()?.Transform.SetAsLastSibling();
        foreach (var item in Items)
            item.Show(OnModeChosen);
    }

    protected override void OnCreated()
    {
        ButtonClose.Clicked += Close;
        ButtonBackground.Clicked += Close;
    }

    private static void OnModeChosen(GameMode mode)
    {
        // Set before Close, so the new mode is already in place when the main interface is shown.
        BattleRotationManager.Instance.SetGameMode(mode);
        Close();
    }

    private static void Close()
    {
        Sounds.CloseClick();
        LobbyBlurWidget.Hide();
        UIManager.Instance.HideAllWindow();
        UIManager.Instance.Show<LobbyMainInterface>();
    }
}
