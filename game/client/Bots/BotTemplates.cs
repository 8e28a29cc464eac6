/*
 * Registers the debug widget's Build method as its object template.
 */
using Vek.Engine.Templates;

namespace Grimtread.Client.Bots;

public static class BotTemplates
{
    public static void Register() => ObjectTemplates.Register<BotDebugWidget>(BotDebugWidget.Build);
}
