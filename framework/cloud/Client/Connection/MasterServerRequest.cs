/*
 * Exposes a MasterServerArgument as request fields, reading it again on each access; without user
 * data the region becomes Undefined and the host, continent and country codes become null.
 */
using Vek.Core.Identifiers;

namespace Vek.Cloud.Client.Connection;

/// <summary>The JSON body of the request for lobby servers.</summary>
internal sealed class MasterServerRequest(MasterServerArgument argument)
{
    public int Version => argument.ClientVersion;

    public string ApplicationKey => argument.ApplicationKey;

    public RegionType RegionType => argument.UserData?.RegionType ?? RegionType.Undefined;

    public string? LobbyHost => argument.UserData?.LobbyHost;

    public string? ContinentCode => argument.UserData?.ContinentCode;

    public string? CountryCode => argument.UserData?.CountryCode;
}
