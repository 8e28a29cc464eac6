using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Requests;
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Grimtread.Model.Vehicles;
using Vek.Network;

namespace Grimtread.Client.Developer;

/// <summary>Sends cheat requests. The servers don't respond, and ignore those of a player without developer rights.</summary>
public static class CheatTool
{
    /// <summary>Whether the lobby server accepts this player's cheats. Guards the cheats that also change the device.</summary>
    public static bool IsAllowed => LocalProfile.Instance.User is { IsDevelopment: true } or { IsGameMaster: true };

    public static void OpenAll()
    {
        if (!IsAllowed)
            return;

        Lobby(CheatType.LobbyOpenAll).Send();
        foreach (var rotation in PlayConfigStorage.PlayConfig.AvailableRotations)
            InternalLocalProfile.SetGameModePresented(rotation.Mode);
    }

    public static void AddCoins(int value) => Lobby(CheatType.LobbyAddCoins, value).Send();

    public static void AddTrophies(int value) => Lobby(CheatType.LobbyAddTrophies, value).Send();

    public static void AddExp(VehicleConfig.Identifier vehicle, int exp)
    {
        var request = Lobby(CheatType.LobbyAddExp, exp);
        request.VehicleId.Value = (int)vehicle;
        request.Send();
    }

    /// <summary>Replaces the saved profile with a new one; the server then disconnects the client.</summary>
    public static void Reset() => Lobby(CheatType.LobbyReset).Send();

    public static void BattleDie() => SendBattle(CheatType.BattleDie);

    public static void BattleImmortal() => SendBattle(CheatType.BattleImmortal);

    public static void BattleKillAll() => SendBattle(CheatType.BattleKillAll);

    public static void BattleInfAbility() => SendBattle(CheatType.BattleInfAbility);

    public static void BattleUltraDamage() => SendBattle(CheatType.BattleUltraDamage);

    internal static LobbyCheatRequest Lobby(CheatType code, int? value = null)
    {
        var request = NetworkPool.GetOperation<LobbyCheatRequest>();
        request.Code.Value = (byte)code;
        if (value != null)
            request.Value.Value = value.Value;

        return request;
    }

    private static void SendBattle(CheatType code)
    {
        var request = NetworkPool.GetOperation<BattleCheatRequest>();
        request.Code.Value = (byte)code;
        request.Send();
    }
}
