/*
 * Listens to the party's messages and changes, and answers with a message that holds the hero's
 * trophies, league and vehicles. On entering a party the hero both asks the others for their state
 * and sends its own, so both sides know each other. It also notices when a member has left.
 */
using Grimtread.Client.Session.Profile;
using Grimtread.Model.Social;
using Vek.Cloud.Client.Players;
using Vek.Core.Logging;

namespace Grimtread.Client.Social.Parties;

/// <summary>Reports the hero's state to the party when the hero enters it or another member asks.</summary>
internal sealed class HeroMemberInfoHandler
{
    private readonly PartyManager _manager;

    public HeroMemberInfoHandler(PartyManager manager)
    {
        _manager = manager;
        manager.OnMessageReceived += OnMessageReceived;
        manager.OnPartyChanged += OnPartyChanged;
    }

    private void RequestCurrentState()
    {
        Log.Info("party :: request current state");
        _manager.SendMessage(PartyManager.NewMessage(PartyMessage.MessageType.RequestCurrentState));
    }

    private void ReportCurrentState()
    {
        Log.Info("party :: report current state");
        var profile = LocalProfile.Instance;
        var message = PartyGameHandler.NewVehicleMessage(PartyMessage.MessageType.ReportCurrentState);
        message.PlayerTrophies = profile.User.TotalTrophies.ValueOrDefault;
        message.PlayerLeague = profile.User.CurrentLeague.League;
        // Missing slots give a message without vehicles, which is still sent.
        foreach (var slot in profile.Slots.VehicleSlots.ValueOrDefault ?? [])
            message.PlayerVehicles.Add(
                new VehicleInfo { VehicleId = slot.VehicleConfigId, Level = (byte)slot.Level, Trophies = (short)slot.Trophies });

        _manager.SendMessage(message);
    }

    private void OnPartyChanged(Party? previous, Party? party)
    {
        // No previous party means that the hero has just entered one.
        if (previous == null)
        {
            RequestCurrentState();
            ReportCurrentState();
        }
        else if (party?.Members.Count < previous.Members.Count)
        {
            // Reached only when the party still exists, since a null count is never less. From
            // members 1, 2, 3 to 1, 3 it reports 2, the first old member that the new party lacks.
            _manager.InvokePartyUserLeft(previous.Members.Find(userId => !party.IsUserExist(userId)));
            // The hero returns to idle because the group that was preparing for battle has
            // changed.
            _manager.Game.SetIdle();
        }
    }

    private void OnMessageReceived(PartyMessage message)
    {
        // The hero's own request is skipped, as the state was already reported on entering the
        // party.
        if (message.Type == PartyMessage.MessageType.RequestCurrentState && message.AuthorUserId != Hero.Instance.UserId)
            ReportCurrentState();
    }
}
