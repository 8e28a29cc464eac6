namespace EndToEnd.Tests;

/// <summary>
/// The tests whose clients run in this process: they share its singletons, so they run one after the other. Tests that only start
/// child processes run beside them.
/// </summary>
[CollectionDefinition(nameof(InProcessClients))]
public sealed class InProcessClients;
