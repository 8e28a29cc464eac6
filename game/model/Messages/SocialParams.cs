using Grimtread.Model.Accounts;
using Grimtread.Model.Social;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>Carries a <see cref="Friend"/>.</summary>
public sealed class FriendParam : RecordParam<Friend>
{
    public readonly IntParam UserId = new();
    public readonly IntParam InitiatorUserId = new();
    public readonly StringParam FriendName = new();
    public readonly ByteParam Relationship = new();
    public readonly LongParam RelationshipTime = new();
    public readonly UserStatusParam Status = new();

    public override Friend Value
    {
        get
        {
            if (!IsInitialized)
                Log.Error("Can not create friend from params, case they are not initialized");

            return new Friend
            {
                FriendUserId = UserId.Value,
                InitiatorUserId = InitiatorUserId.Value,
                FriendName = FriendName.Value,
                Relationship = (FriendRelationship)Relationship.Value,
                RelationshipTime = RelationshipTime.Value,
                Status = Status.Value,
            };
        }

        set
        {
            UserId.Value = value.FriendUserId;
            InitiatorUserId.Value = value.InitiatorUserId;
            FriendName.Value = value.FriendName;
            Relationship.Value = (byte)value.Relationship;
            RelationshipTime.Value = value.RelationshipTime;
            Status.Value = value.Status ?? UserStatus.Default(value.FriendUserId);
        }
    }
}

/// <summary>Carries a <see cref="FriendIdentity"/>.</summary>
public sealed class FriendIdentityParam : RecordParam<FriendIdentity>
{
    public readonly IntParam UserId = new();
    public readonly StringParam FacebookId = new();
    public readonly StringParam GoogleId = new();
    public readonly StringParam AppleId = new();

    public override FriendIdentity Value
    {
        get
        {
            if (!IsInitialized)
                Log.Error("param :: friend identity param are not initialized");

            return new FriendIdentity
            {
                UserId = UserId.Value, FacebookId = FacebookId.Value, GoogleId = GoogleId.Value, AppleId = AppleId.Value,
            };
        }

        set
        {
            UserId.Value = value.UserId;
            FacebookId.Value = value.FacebookId;
            GoogleId.Value = value.GoogleId;
            AppleId.Value = value.AppleId;
        }
    }

    /// <summary>Copies the identity to a new parameter, for use in another message.</summary>
    public FriendIdentityParam Clone()
    {
        var clone = NetworkPool.GetParam<FriendIdentityParam>();
        clone.Value = Value;
        return clone;
    }
}

/// <summary>Carries a <see cref="UserStatus"/>, or only what has changed about one.</summary>
public sealed class UserStatusParam : RecordParam<UserStatus>
{
    public readonly IntParam UserId = new();
    public readonly LongParam Timestamp = new(isOptional: true);
    public readonly IntParam SessionId = new(isOptional: true);
    public readonly ByteParam OnlineStatusCode = new(isOptional: true);
    public readonly EndpointParam ServerHost = new(isOptional: true);
    public readonly StringParam ChannelName = new(isOptional: true);
    public readonly StringParam Name = new(isOptional: true);
    public readonly IntParam Trophies = new(isOptional: true);
    public readonly ByteParam PartySize = new(isOptional: true);
    public readonly VehicleConfigIdParam CurrentVehicleId = new(isOptional: true);
    public readonly IntParam CurrentVehicleLevel = new(isOptional: true);
    public readonly BoolParam IsPartyDnD = new(isOptional: true);
    public readonly StringParam PassportToken = new(isOptional: true);
    public readonly LongParam PassportTimestamp = new(isOptional: true);

    public override UserStatus Value
    {
        get
        {
            if (!IsInitialized)
                Log.Error("Can not create player status from params, case they are not initialized");

            return new UserStatus
            {
                UserId = UserId.Value,
                Timestamp = Timestamp.ValueOrDefault,
                SessionId = SessionId.Value,
                OnlineStatus = (OnlineStatus)OnlineStatusCode.Value,
                ServerHost = ServerHost.Value,
                ChannelName = ChannelName.ValueOrDefault,
                Name = Name.ValueOrDefault,
                Trophies = Trophies.Value,
                PartySize = PartySize.Value,
                CurrentVehicleId = CurrentVehicleId.Value,
                CurrentVehicleLevel = CurrentVehicleLevel.Value,
                IsPartyDnD = IsPartyDnD.ValueOrDefault,
                PassportToken = PassportToken.ValueOrDefault,
                PassportTimestamp = PassportTimestamp.ValueOrDefault,
            };
        }

        set
        {
            UserId.Value = value.UserId;
            Timestamp.Value = value.Timestamp;
            SessionId.Value = value.SessionId;
            OnlineStatusCode.Value = (byte)value.OnlineStatus;
            ServerHost.Value = value.ServerHost;
            ChannelName.Value = value.ChannelName;
            Name.Value = value.Name;
            Trophies.Value = value.Trophies;
            PartySize.Value = (byte)value.PartySize;
            CurrentVehicleId.Value = value.CurrentVehicleId;
            CurrentVehicleLevel.Value = value.CurrentVehicleLevel;
            IsPartyDnD.Value = value.IsPartyDnD;
            PassportToken.Value = value.PassportToken;
            PassportTimestamp.Value = value.PassportTimestamp;
        }
    }
}

/// <summary>Carries a <see cref="Party"/>.</summary>
public sealed class PartyParam : RecordParam<Party>
{
    public readonly LongParam PartyId = new();
    public readonly IntParam LeaderUserId = new();
    public readonly IntParam ChangeIndex = new();
    public readonly ByteParam MaxSize = new();
    public readonly ArrayParam<IntParam> Members = new(byte.MaxValue);
    public readonly ArrayParam<UserStatusParam> Statuses = new(byte.MaxValue);

    public override Party Value
    {
        get
        {
            if (!IsInitialized)
                Log.Error("Can not create party from params, case they are not initialized");

            return new Party
            {
                PartyId = PartyId.Value,
                LeaderUserId = LeaderUserId.Value,
                ChangeIndex = ChangeIndex.Value,
                MaxSize = MaxSize.Value,
                Members = Members.Params.Values<int>(),
                Statuses = Statuses.Params.Values<UserStatus>(),
            };
        }

        set
        {
            PartyId.Value = value.PartyId;
            LeaderUserId.Value = value.LeaderUserId;
            ChangeIndex.Value = value.ChangeIndex;
            MaxSize.Value = value.MaxSize;
            Members.SetValues(value.Members);
            Statuses.SetValues(value.Statuses);
        }
    }
}

/// <summary>Carries a <see cref="VehicleInfo"/>.</summary>
public sealed class VehicleInfoParam : RecordParam<VehicleInfo>
{
    public readonly VehicleConfigIdParam VehicleId = new();
    public readonly ByteParam Level = new();
    public readonly ShortParam Trophies = new();

    public override VehicleInfo Value
    {
        get => new() { VehicleId = VehicleId.Value, Level = Level.Value, Trophies = Trophies.Value };
        set
        {
            VehicleId.Value = value.VehicleId;
            Level.Value = value.Level;
            Trophies.Value = value.Trophies;
        }
    }
}

/// <summary>Carries a <see cref="ProfileInfo"/>; null if it was not set.</summary>
public sealed class ProfileInfoParam : RecordParam<ProfileInfo?>
{
    public readonly IntParam UserId = new();
    public readonly StringParam UserName = new();
    public readonly IntParam TotalTrophies = new();
    public readonly IntParam VehiclesCount = new();

    public override ProfileInfo? Value
    {
        get => !IsInitialized ? null : new ProfileInfo
        {
            UserId = UserId.Value,
            UserName = UserName.Value,
            TotalTrophies = TotalTrophies.Value,
            VehiclesCount = VehiclesCount.Value,
        };

        set
        {
            ArgumentNullException.ThrowIfNull(value);
            UserId.Value = value.UserId;
            UserName.Value = value.UserName;
            TotalTrophies.Value = value.TotalTrophies;
            VehiclesCount.Value = value.VehiclesCount;
        }
    }
}
