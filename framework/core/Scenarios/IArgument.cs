namespace Vek.Core.Scenarios;

/// <summary>Marker for data passed from one episode to the next.</summary>
public interface IArgument;
