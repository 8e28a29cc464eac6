namespace Grimtread.Client.Bots.Controllers;

// SHELL(bots)
public sealed class RegularBotController : IBotController;
