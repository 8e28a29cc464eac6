namespace EndToEnd.Tests.Servers;

/// <summary>A running server program.</summary>
internal sealed class ServerProcess(string folder, IReadOnlyDictionary<string, string> variables, params string[] options)
    : ProgramProcess(RunBuilt("grimtread-server.dll", options), folder, variables);
