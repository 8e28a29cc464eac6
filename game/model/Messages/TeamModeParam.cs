using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>A team mode parameter. Its value starts as Single, and is Undefined after a cleanup.</summary>
public sealed class TeamModeParam(bool isOptional) : GenericShortParam<TeamMode>(TeamMode.Single, isOptional)
{
    public TeamModeParam()
        : this(false)
    {
    }
}
