using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Grimtread.Model.Accounts;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Lobby;

public sealed record PlayerInfoWindowArgs(PlayerInfo PlayerInfoResponse) : IWindowArgs;

/// <summary>The popup that shows a player's statistics.</summary>
[Window(WindowItemType.Popup)]
public sealed class PlayerInfoWindow : Window
{
    private static readonly (string Key, Func<PlayerInfo, int> Read)[] Statistics =
    [
        ("[ui_battle_trophies]", info => info.CurrentTotalTrophies),
        ("[ui_player_trophies_max]", info => info.MaxTotalTrophies),
        ("[ui_player_victories]", info => info.TotalWins),
        ("[ui_player_victories_team]", info => info.TotalWinsTeamMode),
        ("[ui_battle_kills]", info => info.TotalKills),
        ("[ui_battle_deaths]", info => info.TotalDeaths),
        ("[ui_player_assists]", info => info.TotalAssists),
        ("[ui_player_best]", info => info.TotalBestPlayer),
        ("[ui_lobby_vehicles]", info => info.TotalVehicles),
    ];

    public required Text LabelName { get; init; }

    public required IReadOnlyList<Text> StatisticLabels { get; init; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Dialog("player info", "", 1100f, 620f).HidingOnClose();
        return frame.Attach(new PlayerInfoWindow
        {
            LabelName = frame.Title.Verbatim(),
            StatisticLabels = [.. Statistics.Select((statistic, index) => Tile(frame.Body, statistic.Key, index))],
        });
    }

    /// <summary>Has no effect: the popup cannot be opened by user id.</summary>
    public static void ShowWithUser(int userId)
    {
    }

    public override void OnShow(IWindowArgs? args)
    {
        CameraBlurBehaviour.Show();
        if (args is PlayerInfoWindowArgs { PlayerInfoResponse: var info })
            Configurate(info);
    }

    public override void OnHide() => CameraBlurBehaviour.Hide();

    public void Configurate(PlayerInfo response)
    {
        LabelName.Value = response.Name;
        foreach (var (label, statistic) in StatisticLabels.Zip(Statistics))
            label.Value = statistic.Read(response).ToString();
    }

    private static Text Tile(Transform body, string key, int index)
    {
        var tile = UIKit.Decor(body, "well").At(Alignment.Top, (index % 3 - 1) * 346f, -146f - index / 3 * 150f, 330f, 134f).Rect;
        UIKit.Label(tile, key).Across(Alignment.Top, -16f, 36f, 14f);
        return UIKit.Title(tile, "", 52f).Across(Alignment.Bottom, 14f, 64f, 14f);
    }
}
