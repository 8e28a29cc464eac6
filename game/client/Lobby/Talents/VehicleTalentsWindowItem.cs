using Grimtread.Client.Art.Registries;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Lobby.Talents;

/// <summary>One cell of the talent grid.</summary>
public sealed class VehicleTalentsWindowItem : Component
{
    public static readonly Vector2 Size = new(256f, 144f);

    /// <summary>The cell's visible content. It is inactive in unused cells and junctions, which therefore catch no clicks.</summary>
    public required Button Button { get; init; }

    public required Image IconMain { get; init; }

    public required Text LabelTitle { get; init; }

    public required Text LabelValue { get; init; }

    public required Text LabelCount { get; init; }

    public required SceneObject ContainerAvailable { get; init; }

    public required SceneObject ContainerLocked { get; init; }

    public required SceneObject ContainerTacked { get; init; }

    public required SceneObject ContainerSelected { get; init; }

    public required ParticleSystem EffectApply { get; init; }

    /// <summary>Whether the cell belongs to the shown tree, so that <see cref="Window"/> and <see cref="Talent"/> are valid.</summary>
    public bool IsSetup { get; private set; }

    public VehicleTalentsWindow Window { get; private set; } = null!;

    public TalentNodeConfig Talent { get; private set; } = null!;

    /// <summary>The cell that must be full before this one can be taken, or null.</summary>
    public VehicleTalentsWindowItem? PreviousItem { get; private set; }

    /// <summary>The point at which arrows attach to the cell.</summary>
    public Transform Center => Transform;

    public bool IsJunction => Talent.Type == TalentType.Undefined;

    public bool CanApply => IsAvailable() && Window.TalentsLeft > 0;

    /// <summary>Whether a point can be taken back, which is only possible at the end of a branch.</summary>
    public bool CanReset => GetPointsInTalent() > 0 && Window.GetNextItems(this).TrueForAll(next => next.GetPointsInTalent() == 0);

    /// <summary>Why no point can be applied; empty when one can, or when the talent is full.</summary>
    public string ErrorText =>
        IsLocked() ? Localization.Get("[ui_talents_info_error_not_available]")
        : IsAvailable() && !CanApply ? Localization.Get("[ui_talents_info_error_no_points]")
        : "";

    public string CountText => $"{Math.Min(Talent.Count, GetPointsInTalent())}/{Talent.Count}";

    public static SceneObject Build()
    {
        var cell = UIKit.Layer("talent").At(Alignment.Center, 0f, 0f, Size.x, Size.y);
        var button = UIFactory.Art(cell, "button").Filling().Object.Add(new Button());
        var body = button.Transform;
        var tacked = UIKit.Decor(body, "button-main").Filling();
        var available = UIKit.Decor(body, "outline").Tinted(Theme.Gain).Filling();
        var count = UIKit.Decor(body, "well").At(Alignment.BottomLeft, 14f, 16f, 72f, 36f);
        var locked = UIKit.Decor(body, "disc-dark").At(Alignment.TopRight, 16f, 16f, 44f, 44f);
        UIFactory.Icon(locked.Transform, "lock", Theme.TextQuiet, 26f);
        return cell.Object.Add(new VehicleTalentsWindowItem
        {
            Button = button,
            IconMain = UIKit.Icon(body, "star").At(Alignment.TopLeft, 16f, -14f, 68f, 68f),
            LabelTitle = UIKit.Label(body, "").Wrapped().Aligned(Alignment.Left).Filling(98f, 56f, 18f, 12f),
            LabelValue = UIKit.Title(body, "", 28f).Aligned(Alignment.Left).Filling(98f, 16f, 18f, 92f),
            LabelCount = UIKit.Title(count.Transform, "", Theme.Small).Filling(),
            ContainerAvailable = available.Object,
            ContainerLocked = locked.Object,
            ContainerTacked = tacked.Object,
            ContainerSelected = UIKit.Decor(body, "outline").Tinted(Theme.TextStrong).Filling(-9f).AsFirstSibling().Object,
            EffectApply = UIParticles.Burst(cell, 130f),
        }).Object;
    }

    public void Reset()
    {
        IsSetup = false;
        Button.Object.SetActive(false);
    }

    public void Setup(VehicleTalentsWindow window, VehicleTalentsWindowItem? previousItem, TalentNodeConfig talent)
    {
        (IsSetup, Window, PreviousItem, Talent) = (true, window, previousItem, talent);
        Button.Object.SetActive(!IsJunction);
        if (IsJunction)
            return;

        LabelTitle.Value = talent.Type.GetLocalizedTitle();
        LabelValue.Value = talent.Type == TalentType.AddAmmo ? $"+{talent.Value:0}" : $"+{talent.Value * 100f:0}%";
        IconMain.Sprite = GlobalRegistry.Instance!.GetTalentsMiniIcon(talent.IconMini);
    }

    public int GetPointsInTalent() => Window.GetPointsInTalent(Talent.Id);

    /// <summary>Returns whether all points of the talent are taken.</summary>
    public bool IsTacked() => GetPointsInTalent() >= Talent.Count;

    public bool IsAvailable() => !IsTacked() && PreviousItem?.IsTacked() != false;

    public bool IsLocked() => !IsTacked() && !IsAvailable();

    public void Refresh()
    {
        ContainerAvailable.SetActive(IsAvailable());
        ContainerLocked.SetActive(IsLocked());
        ContainerTacked.SetActive(IsTacked());
        IconMain.Color = IsTacked() ? Theme.TextOnBright : IsLocked() ? Theme.TextQuiet.WithAlpha(0.6f) : Theme.TextStrong;
        LabelTitle.Color = IconMain.Color.WithAlpha(1f);
        LabelValue.Color = IsAvailable() ? Theme.Gain : LabelTitle.Color;
        LabelCount.Value = CountText;
    }

    public void SetSelected(bool isSelected) => ContainerSelected.SetActive(isSelected);

    public void Pulse()
    {
        Pulses.Pop(Button.Transform);
        EffectApply.Play();
    }

    protected override void OnCreated() => Button.Clicked += OnButton;

    private void OnButton()
    {
        new LobbyEvent("talents_clicked_item").Launch();
        Sounds.Click();
        Window.Select(this);
    }
}
