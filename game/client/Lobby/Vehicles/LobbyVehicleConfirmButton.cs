/*
 * Builds a confirm button with a price row and records whether the player can pay the gold and the
 * second cost. Create lays out the row, and Setup fills in the amounts and compares them with what
 * the player holds. Setup and SetFreeMode both end in SetEnough, which keeps the flags and label
 * colours in step. The button stays clickable when something is short, so
 * LobbyVehicleConfirmWindow has to check the flags itself on a click.
 */
using Grimtread.Client.UI;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Layout;

namespace Grimtread.Client.Lobby.Vehicles;

/// <summary>The price on a button: gold and a second cost, each in red when the player has too little.</summary>
public sealed class LobbyVehicleConfirmButton : Component
{
    private static readonly Color Short = Color.Hex("#C4121F");

    public required Button Button { get; init; }

    public required Text LabelGold { get; init; }

    public required Text LabelExp { get; init; }

    public required SceneObject ObjectExpIcon { get; init; }

    public required SceneObject ObjectPlusIcon { get; init; }

    public bool IsGoldEnough { get; private set; }

    public bool IsExpEnough { get; private set; }

    /// <summary>Creates a silent main button with a caption above the price.</summary>
    public static LobbyVehicleConfirmButton Create(Transform parent, string caption)
    {
        var button = UIKit.MainButton<Button>(parent, caption, Theme.Medium);
        UIFactory.Caption(button).Across(Alignment.Top, -12f, 40f, 20f);
        var row = UIFactory.Box(button.Transform, "price").Across(Alignment.Bottom, 18f, 44f);
        row.Object.Add(new HorizontalLayout { Spacing = 10f, ChildAlignment = Alignment.Center });
        UIFactory.Icon(row, "coin", Color.White, 40f);
        // The initialisers run in written order and add children to the row, which gives coin,
        // gold, plus, star, second amount. Reordering them rearranges the price.
        return button.Object.Add(new LobbyVehicleConfirmButton
        {
            Button = button,
            LabelGold = Amount(row),
            ObjectPlusIcon = UIFactory.Icon(row, "plus", Theme.TextOnBright, 22f).Object,
            ObjectExpIcon = UIFactory.Icon(row, "star", Theme.TextOnBright, 36f).Object,
            LabelExp = Amount(row),
        });
    }

    /// <summary>The second cost is hidden when both of its amounts are 0.</summary>
    public void Setup(int goldNeed, int goldExist, int expNeed, int expExist, bool hidePlus)
    {
        LabelGold.Value = goldNeed.ToString();
        LabelExp.Value = expNeed.ToString();
        // Holding exactly the price is enough: 500 of 500 passes, 499 of 500 turns the label red.
        SetEnough(goldExist >= goldNeed, expExist >= expNeed);

        // A cost of 0 with 30 held still shows the second amount, as "0".
        var hasExp = expNeed != 0 || expExist != 0;
        ObjectExpIcon.SetActive(hasExp);
        LabelExp.Object.SetActive(hasExp);
        ObjectPlusIcon.SetActive(hasExp && !hidePlus);
    }

    /// <summary>
    /// Call it after Setup, which overwrites both flags. The amounts stay as Setup wrote them.
    /// </summary>
    public void SetFreeMode() => SetEnough(isGoldEnough: true, isExpEnough: true);

    private static Text Amount(Transform row)
    {
        var amount = UIFactory.Title(row, "");
        amount.Object.Add(new ContentFitter { FitsWidth = true, FitsHeight = true });
        return amount;
    }

    private void SetEnough(bool isGoldEnough, bool isExpEnough)
    {
        (IsGoldEnough, IsExpEnough) = (isGoldEnough, isExpEnough);
        LabelGold.Color = isGoldEnough ? Theme.TextOnBright : Short;
        LabelExp.Color = isExpEnough ? Theme.TextOnBright : Short;
    }
}
