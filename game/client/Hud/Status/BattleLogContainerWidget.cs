using Grimtread.Model;
using Grimtread.Model.Battle.Owners;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Status;

/// <summary>The kill feed: one line for every vehicle that another one destroys.</summary>
[Window(WindowItemType.Widget)]
public sealed class BattleLogContainerWidget : HudWindow
{
    public required RectTransform Container;

    /// <summary>Vertical shifts of the feed that make room for a game modifier's panel. The last match wins.</summary>
    public (GameModifier Modifier, float Top)[] Paddings = [];

    private readonly EventObserver<CharacterDestroyedEvent> _destroyedObserver = new();
    private Vector2 _initialPosition;

    public enum LogType
    {
        EnemyKilledAlly = 0,
        AllyKilledEnemy = 1,
        EnemyKilledEnemy = 2,

        /// <summary>Killer and victim are on the same team.</summary>
        IdiotKilledIdiot = 3,
    }

    public override void OnShow(IWindowArgs? args)
    {
        foreach (var (modifier, top) in Paddings)
        {
            if (modifier == Battle.GameModifier)
                Container.AnchoredPosition = _initialPosition + Vector2.Up * top;
        }
    }

    public BattleLogRowWidget AddLog(string killer, string victim, LogType type)
    {
        var row = ObjectTemplates.Create<BattleLogRowWidget>(Container)!;
        row.Setup(killer, victim, type);
        return row;
    }

    protected override void OnCreated() => _initialPosition = Container.AnchoredPosition;

    protected override void OnEnabled() => _destroyedObserver.Subscribe(OnCharacterDestroyed);

    protected override void OnDisabled() => _destroyedObserver.Unsubscribe();

    private void OnCharacterDestroyed(CharacterDestroyedEvent e)
    {
        var character = e.Character;
        if (character.CharacterType != CharacterType.Vehicle)
            return;

        var owners = OwnerManager.Instance;
        if (owners.GetOwner(character.OwnerId) is not { } victim || owners.GetOwner(character.DamagerOwnerId) is not { } killer)
        {
            if (character.DamagerOwnerId != 0)
                Log.Error("Cannot find victimPlayer or attackPlayer");

            return;
        }

        var heroTeam = owners.GetHeroOwner()?.TeamIndex;
        var type = victim.TeamIndex == killer.TeamIndex ? LogType.IdiotKilledIdiot
            : victim.TeamIndex == heroTeam ? LogType.EnemyKilledAlly
            : killer.TeamIndex == heroTeam ? LogType.AllyKilledEnemy
            : LogType.EnemyKilledEnemy;
        var row = AddLog(killer.GetOpponent()?.PlayerName ?? "", victim.GetOpponent()?.PlayerName ?? "", type);
        if (owners.IsHeroOwner(killer))
            row.LabelKiller.Color = Theme.OwnVehicle;

        if (owners.IsHeroOwner(victim))
            row.LabelVictim.Color = Theme.OwnVehicle;
    }
}
