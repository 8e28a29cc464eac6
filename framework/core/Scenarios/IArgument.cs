namespace Vek.Core.Scenarios;

/// <summary>Marks what one episode hands to the next.</summary>
public interface IArgument;
