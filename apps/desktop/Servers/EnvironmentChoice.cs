using Grimtread.Model;
using Newtonsoft.Json;
using Vek.Core.Settings;
using Environment = Grimtread.Model.Environment;

namespace Grimtread.Desktop.Servers;

/// <summary>Reads the environment from the settings, and checks that the client has what it needs to reach the servers there.</summary>
internal static class EnvironmentChoice
{
    /// <exception cref="ServerStartException">A setting is missing or wrong; the message names it.</exception>
    public static Environment Read()
    {
        var services = OutsideServices.Current;
        var secrets = ReadSecrets();
        if (services.Environment is "" or "development")
            return Environment.Development;

        if (services.Environment != "beta")
            throw new ServerStartException("GRIMTREAD_ENVIRONMENT must be development or beta.");

        if (services.ApiGateBeta.Length == 0)
            throw new ServerStartException("The beta environment needs the master server's address in GRIMTREAD_API_GATE_BETA.");

        if (secrets.AreDevelopmentValues)
            throw new ServerStartException($"The beta environment needs the secrets file of its servers in {SharedSecrets.FileVariable}.");

        return Environment.Beta;
    }

    private static SharedSecrets ReadSecrets()
    {
        try
        {
            return SharedSecrets.Current;
        }
        catch (Exception exception) when (exception is InvalidDataException or IOException or JsonException or UnauthorizedAccessException)
        {
            throw new ServerStartException($"The secrets can't be read: {exception.Message}");
        }
    }
}
