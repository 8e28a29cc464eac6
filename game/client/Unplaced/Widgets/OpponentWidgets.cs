using Grimtread.Model.Equipment;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>Holds the UI elements of a gear slot on an opponent's card.</summary>
public sealed class OpponentGearWidget : Component
{
    public required Image ImageBackground { get; init; }

    public required Image ImageIcon { get; init; }
}

/// <summary>The commander on an opponent's card; hidden without a commander.</summary>
public sealed class OpponentCommanderWidget : Component
{
    public required Image ImageBackground { get; init; }

    public required Image ImageIcon { get; init; }

    public void Setup(CommanderConfig.Identifier commanderIdentifier)
    {
        var hasCommander = commanderIdentifier != CommanderConfig.Identifier.Undefined;
        ImageBackground.Object.SetActive(hasCommander);
        ImageIcon.Object.SetActive(hasCommander);
    }
}

/// <summary>Holds the UI elements of an opponent's card.</summary>
public sealed class OpponentInventoryWidget : Component
{
    public required Text LabelName { get; init; }

    public required Text LabelLevel { get; init; }

    public required Image ImageNameBackground { get; init; }

    public required OpponentGearWidget GearEngine { get; init; }

    public required OpponentGearWidget GearBody { get; init; }

    public required OpponentGearWidget GearCannon { get; init; }

    public required OpponentCommanderWidget Commander { get; init; }
}
