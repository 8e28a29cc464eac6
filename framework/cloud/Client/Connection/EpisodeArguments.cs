using Vek.Core.Scenarios;
using Vek.Core.Settings;

namespace Vek.Cloud.Client.Connection;

internal sealed record MasterServerArgument(string ApplicationKey, string? ServerName, int ClientVersion, ConnectionUserData? UserData)
    : IArgument;

/// <param name="Iterations">Pings per candidate.</param>
internal sealed record ChooseLobbyArgument(IConnectionConfig[]? Servers, int Iterations = 3) : IArgument;

internal sealed record ConnectServerArgument(IConnectionConfig? Config) : IArgument;
