using Grimtread.Client.UI;
using Grimtread.Model.Vehicles;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Presentations;

/// <param name="SkinId">0 presents the vehicle, any other value a skin.</param>
/// <param name="Callback">Runs once when the player closes the presentation.</param>
public sealed record VehiclePresentationWindowArgs(VehicleConfig.Identifier Identifier, int SkinId, Action? Callback) : IWindowArgs;

/// <summary>Announces the new vehicle or skin that stands in the hangar.</summary>
[Window(WindowItemType.Widget)]
public sealed class VehiclePresentationWindow : Window
{
    private Action? _callback;

    public required Text LabelTitle { get; init; }

    public required Text LabelDescription { get; init; }

    public required Button ButtonMain { get; init; }

    public required Button ButtonContinue { get; init; }

    public static SceneObject Build()
    {
        var parts = PresentationTemplate.Create("vehicle presentation", "");
        return parts.Frame.Attach(new VehiclePresentationWindow
        {
            LabelTitle = parts.Title,
            LabelDescription = parts.Headline,
            ButtonMain = parts.Main,
            ButtonContinue = parts.Continue,
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        (var vehicle, var skin, _callback) = (VehiclePresentationWindowArgs)args!;
        LabelTitle.Value = Localization.OfVehicle(vehicle, "title");
        LabelDescription.Value = Localization.Get(
            skin != 0 ? "[ui_presentation_window_desc_skin]" : "[ui_presentation_window_desc_vehicle]");
        Transform.SetAsLastSibling();
    }

    public void OnButton()
    {
        var callback = _callback;
        _callback = null;
        UIManager.Instance.DirectlyHide<VehiclePresentationWindow>();
        callback?.Invoke();
    }

    protected override void OnCreated()
    {
        ButtonMain.Clicked += OnButton;
        ButtonContinue.Clicked += OnButton;
    }
}
