using Grimtread.Client.Bots.Trees;
using Vek.Core.Cleaning;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Bots.Controllers;

/// <summary>
/// One bot: the behaviour tree and environment that drive an owner's vehicle, turret or mine. A respawned character reuses them.
/// </summary>
public sealed class Bot(BotBattleBehaviour behaviour, BotEnvironment environment) : ICleanable
{
    public BotBattleBehaviour Behaviour => behaviour;

    public BotEnvironment Environment => environment;

    /// <summary>The owner id of the bot's character.</summary>
    public int PlayerId { get; } = environment.GetSelf().OwnerId;

    public ViewType CharacterType { get; } = environment.GetSelf().Type;

    /// <summary>Whether the bot runs. Disabling it resets the tree, which stops the character.</summary>
    public bool IsEnabled
    {
        get;
        set
        {
            if (field && !value)
                behaviour.Reset();

            field = value;
        }
    } = true;

    public void Update()
    {
        if (IsEnabled && environment.Character != null)
            behaviour.Update();
    }

    public void Cleanup()
    {
        behaviour.Cleanup();
        environment.Cleanup();
    }
}
