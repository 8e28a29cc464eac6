namespace Grimtread.Client.Bots.Controllers;

// SHELL(bots)
public sealed class TutorialBotController : IBotController;
