namespace Grimtread.Client.Battle;

// SHELL(battle)
public static class BattleTemplates
{
    public static void Register()
    {
    }
}
