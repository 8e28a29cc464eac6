namespace Grimtread.Client.Bots.Controllers;

/// <summary>Marks the arguments of <see cref="IBotController.SpawnBot"/>.</summary>
public interface IBotSpawnParams;
