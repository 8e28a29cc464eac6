using Grimtread.Model.Rewards;
using Grimtread.Server.Players;

namespace Grimtread.Server.Lobby.Boxes;

/// <summary>Base of the rules that adjust randomly filled boxes.</summary>
public abstract class BaseBoxRule
{
    /// <param name="openedBoxes">The boxes of this type that the player has opened before.</param>
    public abstract bool AppliesTo(int openedBoxes);

    public abstract void Modify(Box box, BoxConfig boxConfig, Profile profile);

    /// <summary>Whether the number of opened boxes lies in the rule's range, whose upper end is exclusive.</summary>
    protected static bool IsActive(BoxRuleConfig.Base rule, int openedBoxes) =>
        rule.ActiveRange.Min <= openedBoxes && openedBoxes < rule.ActiveRange.Max;
}
