using Grimtread.Model;

namespace Grimtread.Client;

// SHELL(flow)
public static class ClientVersion
{
    public static string VersionEnvironment => "1.0." + Application.Version;
}
