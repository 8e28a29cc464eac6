using Grimtread.Model.Battle;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Vehicles;
using Vek.Core.Time;

namespace Grimtread.Model.Social;

/// <summary>A message between the members of a party. Its type decides which fields are used.</summary>
public sealed class PartyMessage(int authorUserId, PartyMessage.MessageType type)
{
    public enum MessageType
    {
        Undefined = 0,
        UserText = 1,
        PredefinedPhrase = 2,
        ActivityChanged = 3,
        VehicleChosen = 4,
        BattleOpponent = 5,
        GameModeChosen = 6,
        RequestCurrentState = 7,
        ReportCurrentState = 8,
        SuggestMode = 9,
        SuggestVehicle = 10,
        SuggestMember = 11,
        CancelInvite = 12,
    }

    public int AuthorUserId { get; set; } = authorUserId;

    public MessageType Type { get; set; } = type;

    public PartyMemberInfo.Activity Activity { get; set; }

    public VehicleConfig.Identifier VehicleConfigId { get; set; }

    public GameMode GameMode { get; set; }

    public int VehicleLevel { get; set; }

    public int VehicleTrophies { get; set; }

    public int PlayerTrophies { get; set; }

    public int PlayerLeague { get; set; }

    public BattleOpponent? BattleOpponent { get; set; }

    public List<VehicleInfo> PlayerVehicles { get; set; } = [];

    public List<BattleRotationInfo> BattleRotations { get; set; } = [];

    public BattleRotationInfo? SelectedBattleRotation { get; set; }

    public byte PredefinedPhraseId { get; set; }

    public string UserText { get; set; } = string.Empty;

    /// <summary>The send time in global milliseconds.</summary>
    public long SentTimestamp { get; set; }

    /// <summary>The user that a suggestion or a cancelled invitation concerns.</summary>
    public int TargetUserId { get; set; }

    /// <summary>The send time as the reader's local time of day, in milliseconds.</summary>
    public long LocalSentTime => TimeInfo.LocalTimestampToLocalSeconds(TimeInfo.GlobalToLocalTimestamp(SentTimestamp));
}
