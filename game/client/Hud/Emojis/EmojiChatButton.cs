using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Platform.Audio;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;
using Vek.Engine.Sound;
using Vek.Engine.UI;
using Vek.Engine.UI.Pointers;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Emojis;

/// <summary>The emoji button: a press opens the picker, a drag picks, the release sends. Later taps repeat the last emoji.</summary>
public sealed class EmojiChatButton : BattlePointerHandler, IDrag
{
    /// <summary>The picker, shown while the button is held.</summary>
    public required SceneObject Picker;

    public required Image Icon;
    public required SceneObject CancelIcon;

    /// <summary>The overlay that covers the button during its cooldown.</summary>
    public required Image RecallCover;

    public required AudioSource Sound;

    private IInactiveInputTracker? _inactiveInputTracker;
    private bool _isDragged;
    private bool _hasSelected;

    public event Action? OnSelect;

    public event Action? OnCancel;

    /// <summary>Raised with the pointer's position in pixels.</summary>
    public event Action<Vector2>? OnDragSelection;

    private bool IsAvailable => !RecallCover.Object.IsActive;

    public override void OnPointerDown(PointerEvent pointer)
    {
        if (!IsAvailable || IsHaveLock)
            return;

        base.OnPointerDown(pointer);
        Object.InParents<Window>()?.Transform.SetAsLastSibling();
        _inactiveInputTracker ??= EngineScenes.First<IInactiveInputTracker>();
        _isDragged = false;
        SwitchPressed(true);
        Sound.Play(Sounds.Clips.EmojiButton);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!IsCurLocker)
            return;

        _isDragged = true;
        OnDragSelection?.Invoke(pointer.Position);
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        if (!IsCurLocker)
            return;

        base.OnPointerUp(pointer);
        var isOnButton = ((RectTransform)Transform).Covers(pointer.Position);
        _hasSelected |= !isOnButton;
        (isOnButton && (_isDragged || !_hasSelected) ? OnCancel : OnSelect)?.Invoke();
    }

    public void SwitchPressed(bool isPressed)
    {
        Icon.Object.SetActive(!isPressed);
        CancelIcon.SetActive(isPressed);
        Picker.SetActive(isPressed);
    }

    /// <summary>Makes the button ignore presses for a while.</summary>
    public void StartRecallTimer(int milliseconds)
    {
        RecallCover.Object.SetActive(true);
        RecallCover.FillAmount = 1f;
        RecallCover.TweenFill(0f, milliseconds / 1000f).Ease(Ease.Linear).OnComplete(() => RecallCover.Object.SetActive(false));
    }

    protected override void OnUpdate()
    {
        if (IsCurLocker)
            _inactiveInputTracker?.UpdateInput();
    }
}
