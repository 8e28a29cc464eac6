using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>Single until it is cleaned, then Undefined.</summary>
public sealed class TeamModeParam(bool isOptional) : GenericShortParam<TeamMode>(TeamMode.Single, isOptional)
{
    public TeamModeParam()
        : this(false)
    {
    }
}
