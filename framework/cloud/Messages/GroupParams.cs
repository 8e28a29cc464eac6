using Vek.Cloud.Rooms;
using Vek.Core.Collections;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>The group information that is sent to its members.</summary>
public sealed class GroupParam : ParamsCollection
{
    public readonly IntParam Id = new();
    public readonly StringParam GroupName = new(isOptional: true);
    public readonly LongParam CreatedTimestamp = new(isOptional: true);
    public readonly GroupConfigParam GroupConfig = new() { IsOptional = true };
    public readonly DataTableParam Filter = new(isOptional: true);
    public readonly DataTableParam Properties = new(isOptional: true);
    public readonly ArrayParam<PlayerParam> Players = new(byte.MaxValue, isOptional: true);
}

public sealed class GroupConfigParam : ParamsCollection
{
    private readonly BoolParam _isVisible = new();
    private readonly BoolParam _isOpen = new();
    private readonly IntParam _maxPlayers = new();
    private readonly BoolParam _isAutoJoin = new();
    private readonly BoolParam _isAutoMerge = new();

    public bool IsVisible => _isVisible.Value;

    public bool IsOpen => _isOpen.Value;

    public int MaxPlayers => _maxPlayers.Value;

    public bool IsAutoJoin => _isAutoJoin.Value;

    public bool IsAutoMerge => _isAutoMerge.Value;

    /// <summary>The config, or the default config if unset.</summary>
    public GroupConfig Value
    {
        get => IsInitialized
            ? new GroupConfig
            {
                IsVisible = IsVisible, IsOpen = IsOpen, MaxPlayers = MaxPlayers, IsAutoJoin = IsAutoJoin, IsAutoMerge = IsAutoMerge,
            }
            : GroupConfig.Default();

        set
        {
            _isVisible.Value = value.IsVisible;
            _isOpen.Value = value.IsOpen;
            _maxPlayers.Value = value.MaxPlayers;
            _isAutoJoin.Value = value.IsAutoJoin;
            _isAutoMerge.Value = value.IsAutoMerge;
        }
    }
}

public sealed class GroupCreationOptionsParam : ParamsCollection
{
    private readonly DataTableParam _filter = new();
    private readonly DataTableParam _properties = new();
    private readonly GroupConfigParam _config = new();

    public DataTable Filter => _filter.Value;

    public DataTable Properties => _properties.Value;

    public GroupConfig Config => _config.Value;

    /// <summary>The options, or the default options if unset.</summary>
    public IGroupCreationOptions Value
    {
        get => IsInitialized
            ? new GroupCreationOptions { Filter = Filter, Properties = Properties, Config = Config }
            : GroupCreationOptions.Default();

        set
        {
            _filter.Value = (DataTable)value.Filter;
            _properties.Value = (DataTable)value.Properties;
            _config.Value = (GroupConfig)value.Config;
        }
    }
}
