namespace Grimtread.Model.Rules;

public sealed class GameConfigStorage : CurrentConfigStorage<GameConfigModel>
{
    /// <summary>
    /// A mode's section in the current configuration. The modes without an entry here, among them battle royal and the wave mode, go by the
    /// times and the rating of base destroy.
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
