using Grimtread.Client.Session.Profile;
using Grimtread.Model.Battle;
using Grimtread.Model.Social;
using Vek.Cloud.Client.Players;

namespace Grimtread.Client.Social.Parties;

/// <summary>Reports the hero's progress toward the party's battle, and checks the other members' progress.</summary>
public sealed class PartyGameHandler(PartyManager manager)
{
    public bool IsPlayable() => manager.Party?.Members.Count > 1;

    public bool IsAllBattleReady() => IsPlayable() && AllMembers(info => info.IsReady());

    public bool IsAllBattleLoaded() => AllMembers(info => info?.CurrentActivity == PartyMemberInfo.Activity.BattleLoaded);

    public void SetIdle(Action? callback = null)
    {
        ApplyHeroActivityForce(PartyMemberInfo.Activity.Idle);
        SendActivity(PartyMemberInfo.Activity.Idle, callback);
    }

    /// <summary>
    /// Notifies the party that the hero has loaded the battle. The hero's own state follows when the server echoes the message.
    /// </summary>
    public void SetBattleLoaded() => SendActivity(PartyMemberInfo.Activity.BattleLoaded, null);

    public void SetLeavedMatchMaking(Action? callback) => SendActivity(PartyMemberInfo.Activity.LeavedMatchMaking, () =>
    {
        ApplyHeroActivityForce(PartyMemberInfo.Activity.LeavedMatchMaking);
        callback?.Invoke();
    });

    /// <summary>Sends the party the vehicle that the hero has selected.</summary>
    public void SetChooseVehicle() => manager.SendMessage(NewVehicleMessage(PartyMessage.MessageType.VehicleChosen));

    public void SetHeroBattleOpponent(BattleOpponent opponent)
    {
        if (manager.GetMemberInfo(opponent.UserId) is not { } info)
            return;

        info.BattleOpponent = opponent;
        manager.SendMessage(new PartyMessage(opponent.UserId, PartyMessage.MessageType.BattleOpponent) { BattleOpponent = opponent });
    }

    /// <summary>Changes the hero's activity on this client only.</summary>
    public void ApplyHeroActivityForce(PartyMemberInfo.Activity activity)
    {
        if (manager.GetMemberInfo(Hero.Instance.UserId) is not { } info)
            return;

        info.CurrentActivity = activity;
        manager.InvokeMemberInfoChanged(info);
    }

    /// <summary>Creates a message of the idle hero that describes the selected vehicle.</summary>
    internal static PartyMessage NewVehicleMessage(PartyMessage.MessageType type)
    {
        var message = PartyManager.NewMessage(type);
        message.Activity = PartyMemberInfo.Activity.Idle;
        message.VehicleConfigId = LocalProfile.Instance.User.SelectedVehicleId;
        if (LocalProfile.Instance.Slots.GetVehicleSlot(message.VehicleConfigId) is { } slot)
            (message.VehicleLevel, message.VehicleTrophies) = (slot.Level, slot.Trophies);

        return message;
    }

    private bool AllMembers(Predicate<PartyMemberInfo?> test) =>
        manager.Party?.Members.TrueForAll(userId => test(manager.GetMemberInfo(userId))) == true;

    private void SendActivity(PartyMemberInfo.Activity activity, Action? callback)
    {
        var message = PartyManager.NewMessage(PartyMessage.MessageType.ActivityChanged);
        message.Activity = activity;
        manager.SendMessage(message, callback);
    }
}
