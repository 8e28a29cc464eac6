using Grimtread.Model.Equipment;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Hud.Results;

/// <summary>A player's card with a row for each gear slot. The caller fills its labels and its image.</summary>
public sealed class BattleResultPlayerInfo : Component
{
    public required Button ButtonClose;
    public required Image ImageVehicle;
    public required Text LabelUserName;
    public required Text LabelVehicleName;
    public required Text LabelLevel;
    public required Text LabelTrophies;
    public required Transform GearsContainer;

    private readonly List<BattleResultGearInfo> _gears = [];

    public event Action? OnCloseCallback;

    public void SpawnGear(bool isAlly, GearSlot? slot)
    {
        var gear = ObjectTemplates.Create<BattleResultGearInfo>(GearsContainer)!;
        gear.Configurate(isAlly, slot);
        _gears.Add(gear);
    }

    /// <summary>Removes all gear rows.</summary>
    public void Reset()
    {
        _gears.ForEach(static gear => gear.Object.Destroy());
        _gears.Clear();
    }

    protected override void OnCreated() => ButtonClose.Clicked += () => OnCloseCallback?.Invoke();
}
