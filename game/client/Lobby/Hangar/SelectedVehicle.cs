using Grimtread.Client.Art.Registries;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Animation;
using Vek.Engine.Cameras;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.Templates;

namespace Grimtread.Client.Lobby.Hangar;

/// <summary>
/// Shows the selected vehicle in the hangar. It creates every model once and parks those that are not shown far off screen.
/// </summary>
public sealed class SelectedVehicle : Component
{
    private const float SlideSeconds = 0.3f;
    private const float FadeOutSeconds = 0.6f;
    private const float SlideDistance = 15f;
    private const float BoxedScale = 0.45f;

    private static readonly Vector3 PositionOffside = new(-1000f, 0f, 0f);

    private readonly Dictionary<VehicleConfig.Identifier, LobbyVehicleVisual> _vehicles = [];
    private LobbyBoxVisual _animationBox = null!;
    private VehicleConfig.Identifier _currentIdentifier;
    private byte _currentSkin;
    private bool _isLoaded;

    /// <summary>The parent transform of the displayed vehicle.</summary>
    public required Transform PositionContainer { get; init; }

    /// <summary>The displayed model, or null.</summary>
    public LobbyVehicleVisual? Current { get; private set; }

    /// <summary>Whether a slide is running; requests are recorded but not shown meanwhile.</summary>
    public bool IsAnimating { get; private set; }

    /// <summary>Swaps the vehicle at once.</summary>
    public void Show(VehicleConfig.Identifier vehicleIdentifier, byte skinIndex) => Show(vehicleIdentifier, skinIndex, 0);

    /// <param name="direction">Above 0 the new vehicle slides in from the right, below 0 from the left; 0 swaps at once.</param>
    public void Show(VehicleConfig.Identifier vehicleIdentifier, byte skinIndex, int direction)
    {
        (_currentIdentifier, _currentSkin) = (vehicleIdentifier, skinIndex);
        if (!_isLoaded || IsAnimating)
            return;

        var next = _vehicles.GetValueOrDefault(vehicleIdentifier);
        next?.ChangeSkin(skinIndex);
        if (next == Current)
            return;

        if (direction != 0)
        {
            Slide(next, SideOffset() * Math.Sign(direction)).Forget();
            return;
        }

        if (next != null)
        {
            Tween.Kill(next.Transform);
            next.Transform.Position = PositionContainer.Position;
            next.Appear();
        }

        Replace(next);
    }

    /// <summary>Slides the displayed vehicle out; nothing is displayed afterwards.</summary>
    public void Hide()
    {
        SlideOut(-SideOffset());
        Current = null;
    }

    public void SetSkin(byte skinId) => Current?.ChangeSkin(skinId);

    public Task DropBox()
    {
        _animationBox.Drop();
        return Step.Seconds(0.7f, ObjectLifetime.Of(this));
    }

    /// <summary>Plays the animation in which the displayed vehicle grows out of the reward box.</summary>
    public async Task OpenBox()
    {
        var cancellation = ObjectLifetime.Of(this);
        var model = Current?.Transform;
        model?.LocalScale = Vector3.One * BoxedScale;
        await Step.Seconds(0.2f, cancellation);
        _animationBox.Open();
        await Step.Seconds(0.01f, cancellation);
        model?.TweenScale(1f, 0.25f).Ease(Ease.OutSine);
        Sounds.Play(Sounds.Clips.UIUnlockVehicle);
        await Step.Seconds(1f, cancellation);
    }

    protected override void OnCreated()
    {
        var registry = VehiclesRegistry.Instance!;
        foreach (var identifier in LobbyData.Play.AvailableVehicles)
            CreateModel(identifier, registry.GetLobby(identifier, isOpened: true))?.AddReflection();
        CreateModel(VehicleConfig.Identifier.Undefined, registry.Box);

        _animationBox = ObjectTemplates.Create(registry.Box, PositionContainer)!.Get<LobbyBoxVisual>()!;
        _animationBox.Visual.Shadow.GroundHeight = PositionContainer.Position.y;
        _animationBox.AsAnimation();

        _isLoaded = true;
        Show(_currentIdentifier, _currentSkin);
    }

    private LobbyVehicleVisual? CreateModel(VehicleConfig.Identifier identifier, string template)
    {
        if (ObjectTemplates.Create(template, PositionContainer) is not { } model)
            return null;

        model.Transform.Position = PositionOffside;
        if (model.Get<LobbyVehicleVisual>() is not { } visual)
        {
            Log.Error($"lobby vehicle :: the model of {identifier} has no {nameof(LobbyVehicleVisual)}");
            return null;
        }

        visual.Shadow.GroundHeight = PositionContainer.Position.y;
        return _vehicles[identifier] = visual;
    }

    private async Task Slide(LobbyVehicleVisual? next, Vector3 entryOffset)
    {
        IsAnimating = true;
        SlideOut(-entryOffset);
        if (next != null)
        {
            next.Transform.Position = PositionContainer.Position + entryOffset;
            next.FadeIn(SlideSeconds);
            var move = next.Transform.TweenPosition(PositionContainer.Position, SlideSeconds).Ease(Ease.OutSine);
            await Step.Until(move, ObjectLifetime.Of(this));
        }

        Replace(next);
        IsAnimating = false;
    }

    private void SlideOut(Vector3 offset)
    {
        Current?.Transform.TweenPosition(PositionContainer.Position + offset, SlideSeconds).Ease(Ease.InSine);
        Current?.FadeOut(FadeOutSeconds);
    }

    private void Replace(LobbyVehicleVisual? next)
    {
        if (Current != null)
        {
            Tween.Kill(Current.Transform);
            Current.Transform.Position = PositionOffside;
        }

        Current = next;
    }

    /// <summary>Returns the offset to the camera's right along the floor, by which vehicles slide in and out.</summary>
    private Vector3 SideOffset()
    {
        var toCamera = (Camera.Main?.Transform.Position ?? Vector3.Zero) - PositionContainer.Position;
        return new Vector3(-toCamera.z, 0f, toCamera.x).Normalized * SlideDistance;
    }
}
