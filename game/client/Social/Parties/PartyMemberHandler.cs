/*
 * Keeps one PartyMemberInfo per user id, fed from three events. Party messages fill in activity,
 * vehicle and battle choices; party changes add entries for the listed members, or clear the table
 * when the party is null; presence changes update the online status. Updates from messages and
 * presence go back through the manager's InvokeMemberInfoChanged, which also rechecks battle
 * readiness.
 */
using Grimtread.Client.Social.Presence;
using Grimtread.Model.Social;

namespace Grimtread.Client.Social.Parties;

/// <summary>Builds each member's state from the party's messages.</summary>
internal sealed class PartyMemberHandler
{
    private readonly PartyManager _manager;
    private readonly Dictionary<int, PartyMemberInfo> _members = [];

    public PartyMemberHandler(PartyManager manager)
    {
        _manager = manager;
        manager.OnMessageReceived += OnMessageReceived;
        manager.OnPartyChanged += OnPartyChanged;
        UserStatusManager.Instance.OnUserStatusChanged += OnUserStatusChanged;
    }

    public PartyMemberInfo? GetMemberInfo(int userId) => _members.GetValueOrDefault(userId);

    /// <summary>Returns false for a message that says nothing about its author's state.</summary>
    private static bool Apply(PartyMessage message, PartyMemberInfo info)
    {
        switch (message.Type)
        {
            case PartyMessage.MessageType.ActivityChanged:
                info.CurrentActivity = message.Activity;
                // The opponent survives BattleReady and BattleLoaded and is dropped by other
                // activities. So a BattleOpponent message followed by BattleReady leaves both set,
                // which PartyExtension.IsReady requires.
                if (message.Activity == PartyMemberInfo.Activity.BattleReady)
                    (info.BattleRotations, info.SelectedBattleRotation) = (message.BattleRotations, message.SelectedBattleRotation);
                else if (message.Activity != PartyMemberInfo.Activity.BattleLoaded)
                    info.BattleOpponent = null;

                return true;

            case PartyMessage.MessageType.VehicleChosen:
                (info.VehicleConfigId, info.VehicleLevel) = (message.VehicleConfigId, message.VehicleLevel);
                return true;

            case PartyMessage.MessageType.BattleOpponent:
                info.BattleOpponent = message.BattleOpponent;
                return true;

            case PartyMessage.MessageType.GameModeChosen:
                info.SelectedBattleRotation = message.SelectedBattleRotation;
                return true;

            case PartyMessage.MessageType.ReportCurrentState:
                (info.CurrentActivity, info.BattleOpponent) = (message.Activity, message.BattleOpponent);
                (info.VehicleConfigId, info.VehicleLevel, info.PlayerVehicles) =
                    (message.VehicleConfigId, message.VehicleLevel, message.PlayerVehicles);
                (info.BattleRotations, info.SelectedBattleRotation) = (message.BattleRotations, message.SelectedBattleRotation);
                return true;

            default:
                return false;
        }
    }

    /// <summary>
    /// The online status is read once here, at creation; later changes arrive through
    /// OnUserStatusChanged.
    /// </summary>
    private PartyMemberInfo GetOrCreate(int userId)
    {
        if (!_members.TryGetValue(userId, out var info))
            _members[userId] = info = new PartyMemberInfo(userId) { OnlineStatus = UserStatusManager.Instance.GetUserOnlineStatus(userId) };

        return info;
    }

    private void OnMessageReceived(PartyMessage message)
    {
        // The entry is created even if the author is not yet in the member list, or if Apply then
        // returns false and nobody is notified.
        var info = GetOrCreate(message.AuthorUserId);
        if (Apply(message, info))
            _manager.InvokeMemberInfoChanged(info);
    }

    /// <summary>
    /// A non-null party only adds entries, and existing ones keep their state. Users who left stay
    /// in the table until the party becomes null.
    /// </summary>
    private void OnPartyChanged(Party? previous, Party? party)
    {
        if (party == null)
            _members.Clear();
        else
            party.Members.ForEach(userId => GetOrCreate(userId));
    }

    private void OnUserStatusChanged(int userId, OnlineStatus status)
    {
        // Presence is reported for users outside the party too; those without an entry are
        // ignored.
        if (GetMemberInfo(userId) is not { } info)
            return;

        info.OnlineStatus = status;
        _manager.InvokeMemberInfoChanged(info);
    }
}
