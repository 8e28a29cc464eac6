using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Messages;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Room;

/// <summary>Carries out the battle cheats of developers.</summary>
public sealed class BattleCheatComponent(RoomContext room, Predicate<BattleOpponent> mayCheat) : RoomComponent(room)
{
    [UpdateHandler(500)]
    public void Update() => World.CheatSystem.Update();

    [RequestHandler(BattleRequestCode.Cheat)]
    public INetworkResponse? OnCheatRequest(INetworkRequest request, IClientPeer peer)
    {
        if (Room.OwnerComponent.GetOwner(peer) is { } owner && owner.GetOpponent() is { } opponent && mayCheat(opponent))
            Apply((CheatType)((BattleCheatRequest)request).Code.Value, owner.OwnerId);

        return null;
    }

    private void Apply(CheatType cheat, byte ownerId)
    {
        switch (cheat)
        {
            case CheatType.BattleDie:
                Kill(character => character.OwnerId == ownerId);
                break;
            case CheatType.BattleImmortal:
                World.CheatSystem.ToggleImmortal(ownerId);
                break;
            case CheatType.BattleKillAll:
                Kill(character => character.OwnerId != ownerId && character.CharacterType == CharacterType.Vehicle);
                break;
            case CheatType.BattleInfAbility:
                World.CheatSystem.ToggleInfAbility(ownerId);
                break;
            case CheatType.BattleUltraDamage:
                World.CheatSystem.ToggleUltraDamage(ownerId);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(cheat), cheat, "Not a battle cheat.");
        }
    }

    private void Kill(Func<Character, bool> isVictim)
    {
        foreach (var character in World.CharacterSystem.Characters.Where(isVictim))
            World.HealthSystem.SetHealth(character, 0);
    }
}
