using Grimtread.Model;
using Vek.Engine.Storage;

namespace Grimtread.Client.Session.Profile;

/// <summary>Progress flags that live only on this device.</summary>
public static class InternalLocalProfile
{
    private const string TotalBattlesKey = "key_total_battles_played";
    private const string PresentedKey = "key_game_mode_presented_";
    private const string TrainedKey = "key_game_mode_trained_";
    private const string SelectedKey = "key_game_mode_selected";

    /// <summary>The battles finished on this device.</summary>
    public static int TotalBattlesPlayed => StoredSettings.GetInt(TotalBattlesKey);

    /// <summary>The larger of this device's battle count and the server's.</summary>
    public static int ComparativeTotalBattlesPlayed =>
        Math.Max(TotalBattlesPlayed, LocalProfile.Instance.Statistics.TotalBattlesPlayed.Value);

    public static void IncrementTotalBattlesPlayed() => StoredSettings.SetInt(TotalBattlesKey, TotalBattlesPlayed + 1);

    public static bool IsGameModeTrained(GameMode mode) => StoredSettings.GetInt(TrainedKey + mode) == 1;

    public static void SetGameModeTrained(GameMode mode) => StoredSettings.SetInt(TrainedKey + mode, 1);

    public static bool IsGameModePresented(GameMode mode) => StoredSettings.GetInt(PresentedKey + mode) == 1;

    public static void SetGameModePresented(GameMode mode) => StoredSettings.SetInt(PresentedKey + mode, 1);

    public static GameMode GetGameModeSelected() => (GameMode)StoredSettings.GetInt(SelectedKey);

    public static void SetGameModeSelected(GameMode mode) => StoredSettings.SetInt(SelectedKey, (short)mode);
}
