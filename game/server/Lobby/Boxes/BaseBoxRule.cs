using Grimtread.Model.Rewards;
using Grimtread.Server.Players;

namespace Grimtread.Server.Lobby.Boxes;

/// <summary>Changes some of the boxes that chance has filled.</summary>
public abstract class BaseBoxRule
{
    /// <param name="openedBoxes">The boxes of this type that the player has opened before.</param>
    public abstract bool AppliesTo(int openedBoxes);

    public abstract void Modify(Box box, BoxConfig boxConfig, Profile profile);

    /// <summary>The upper end of a rule's range is excluded.</summary>
    protected static bool IsActive(BoxRuleConfig.Base rule, int openedBoxes) =>
        rule.ActiveRange.Min <= openedBoxes && openedBoxes < rule.ActiveRange.Max;
}
