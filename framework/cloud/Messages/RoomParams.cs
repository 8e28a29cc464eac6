/*
 * Carries room data in parameter collections, some of which also convert to and from the objects
 * that the rest of the program uses. RoomParam and RoomDescriptionParam are plain sets of fields
 * that callers fill one by one. The config, creation options and passport collections have a Value
 * property, whose setter copies an object into the fields and whose getter builds one from them.
 * They nest: a passport holds creation options, which hold a config, so setting a passport's Value
 * runs all three setters.
 */
using Vek.Cloud.Rooms;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>The battle room information that is sent to its players.</summary>
public sealed class RoomParam : ParamsCollection
{
    public readonly IntParam Id = new();
    public readonly StringParam Hash = new(isOptional: true);
    public readonly StringParam RoomName = new(isOptional: true);
    /// <summary>
    /// PlayerInfoEvent.SetPlayer throws for an optional player parameter, so this one can't be
    /// passed to it.
    /// </summary>
    public readonly PlayerParam MasterPlayer = new() { IsOptional = true };
    public readonly LongParam CreatedTimestamp = new(isOptional: true);
    public readonly RoomConfigParam RoomConfig = new() { IsOptional = true };
    public readonly DataTableParam Filter = new(isOptional: true);
    public readonly DataTableParam Properties = new(isOptional: true);
    public readonly ArrayParam<PlayerParam> Players = new(byte.MaxValue, isOptional: true);
}

/// <summary>An entry in the room list.</summary>
public sealed class RoomDescriptionParam : ParamsCollection
{
    public readonly StringParam Hash = new();
    public readonly StringParam Name = new();
    public readonly IntParam PlayersCount = new();
}

/// <summary>
/// The fields are private, so outside code changes them through Value, which writes all four
/// together. The single-value getters read the fields directly and don't fall back to the default
/// config as Value does.
/// </summary>
public sealed class RoomConfigParam : ParamsCollection
{
    private readonly BoolParam _isVisible = new();
    private readonly BoolParam _isOpen = new();
    private readonly IntParam _maxPlayers = new();
    private readonly BoolParam _isUnique = new();

    public bool IsVisible => _isVisible.Value;

    public bool IsOpen => _isOpen.Value;

    public int MaxPlayers => _maxPlayers.Value;

    public bool Unique => _isUnique.Value;

    /// <summary>The config, or the default config if unset.</summary>
    public RoomConfig Value
    {
        // An initialized config yields a new object on each read, so a change to that object
        // reaches the parameter only when it is assigned back.
        get => IsInitialized
            ? new RoomConfig { IsVisible = IsVisible, IsOpen = IsOpen, MaxPlayers = MaxPlayers, Unique = Unique }
            : RoomConfig.Default();

        set
        {
            _isVisible.Value = value.IsVisible;
            _isOpen.Value = value.IsOpen;
            _maxPlayers.Value = value.MaxPlayers;
            _isUnique.Value = value.Unique;
        }
    }
}

public sealed class RoomCreationOptionsParam : ParamsCollection
{
    private readonly DataTableParam _filter = new();
    private readonly DataTableParam _properties = new();
    private readonly RoomConfigParam _config = new();

    public DataTable Filter => _filter.Value;

    public DataTable Properties => _properties.Value;

    /// <summary>
    /// Falls back to the default config if that part is unset, because it reads the nested Value.
    /// </summary>
    public RoomConfig Config => _config.Value;

    /// <summary>The options, or the default options if unset.</summary>
    public IRoomCreationOptions Value
    {
        get => IsInitialized
            ? new RoomCreationOptions { Filter = Filter, Properties = Properties, Config = Config }
            : RoomCreationOptions.Default();

        set
        {
            // The casts require the options to hold a DataTable for both tables and a RoomConfig
            // for the config, not just other implementations of the declared types.
            _filter.Value = (DataTable)value.Filter;
            _properties.Value = (DataTable)value.Properties;
            _config.Value = (RoomConfig)value.Config;
        }
    }
}

public sealed class RoomPassportParam : ParamsCollection
{
    public readonly ByteParam JoinType = new();
    public readonly StringParam Host = new();
    /// <summary>
    /// PortParam writes the low 16 bits and reads them back as unsigned: 40000 travels as -25536
    /// and becomes 40000 again.
    /// </summary>
    public readonly PortParam PortUdp = new();
    public readonly PortParam PortTcp = new();
    public readonly LongParam CreationTimestamp = new();
    public readonly StringParam RoomName = new();
    public readonly StringParam Token = new();
    public readonly BoolParam IsOfflineMode = new();
    public readonly RoomCreationOptionsParam InitialOptions = new();

    /// <summary>The passport. If unset, reading it logs an error and returns an invalid passport.</summary>
    public RoomPassport Value
    {
        get
        {
            // Execution continues after the log entry, so a caller that must tell a missing
            // passport from a real one has to check IsInitialized first.
            if (!IsInitialized)
                Log.Error("Can not create room passport from params, case they are not initialized");

            // RoomPassport's constructor does the reading and the setter below the writing, so a
            // new passport value needs a field here and a change in both.
            return new RoomPassport(this);
        }

        set
        {
            JoinType.Value = (byte)value.JoinType;
            Host.Value = value.Host;
            PortUdp.Value = value.PortUdp;
            PortTcp.Value = value.PortTcp;
            CreationTimestamp.Value = value.CreationTimestamp;
            RoomName.Value = value.RoomName;
            Token.Value = value.Token;
            IsOfflineMode.Value = value.IsOfflineMode;
            InitialOptions.Value = value.InitialOptions;
        }
    }
}
