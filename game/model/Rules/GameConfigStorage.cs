namespace Grimtread.Model.Rules;

public sealed class GameConfigStorage : CurrentConfigStorage<GameConfigModel>
{
    /// <summary>
    /// Returns a mode's section of the current config. Modes not listed here, such as battle royal and the wave mode, get that of base
    /// destroy.
    /// </summary>
    public GameConfigModel.GameModeModelBase GetGameMode(GameMode mode) => mode switch
    {
        GameMode.ResourceHunting => ConfigModel.ResourceHunting,
        GameMode.Trial => ConfigModel.Trial,
        GameMode.ControlPoints => ConfigModel.ControlPoints,
        GameMode.TeamDeathmatch => ConfigModel.TeamDeathmatch,
        GameMode.ControlSectors => ConfigModel.ControlSectors,
        GameMode.ControlSectorsTutorial => ConfigModel.ControlSectorsTutorial,
        _ => ConfigModel.BaseDestroy,
    };
}
