using Grimtread.Client.Battle.Events;
using Grimtread.Client.Hud.Overheads;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI.Effects;
using Grimtread.Client.Vehicles;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Emojis;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Emojis;

/// <summary>Shows a vehicle's active emoji. Enemies see it only if the emoji allows that and the vehicle is in sight.</summary>
[CallbackOrder(HudOrder.AfterCamera)]
public sealed class EmojiPlayerWidget : HudTracker
{
    public required CanvasGroup Group;
    public required SceneObject Bubble;
    public required BounceScaleAnimation Bounce;
    public required Image Icon;

    private VehicleBehaviour? _vehicle;
    private int _emojiId;
    private bool _isShown;

    public void Configurate(VehicleBehaviour vehicle)
    {
        _vehicle = vehicle;
        SetupTrack(vehicle.Transform);
    }

    /// <summary>Stops following the vehicle and destroys the bubble, after its hide animation if it is showing.</summary>
    public override void RemoveTrack()
    {
        base.RemoveTrack();
        _vehicle = null;
        if (_isShown)
            Deactivate();
        else
            Object.Destroy();
    }

    protected override void OnUpdate()
    {
        if (_vehicle is not { IsAlive: true } vehicle)
        {
            Deactivate();
            return;
        }

        Group.Alpha = vehicle.IsVisible || vehicle.IsAlly ? 1f : 0f;
        var emojiId = vehicle.Character.GetActiveEmoji();
        if (emojiId == _emojiId)
            return;

        _emojiId = emojiId;
        if (emojiId != 0 && EmojiLookup.Find(emojiId) is { } emoji)
            Activate(vehicle, emoji);
        else
            Deactivate();
    }

    private void Activate(VehicleBehaviour vehicle, EmojiConfig.Emoji emoji)
    {
        Bounce.Clear();
        _isShown = emoji.IsVisibleForEnemy || vehicle.IsAlly;
        Bubble.SetActive(_isShown);
        if (_isShown)
        {
            Icon.Sprite = emoji.GetSprite();
            Icon.IsEnabled = Icon.Sprite != null;
            Bounce.Show(Bubble.Transform);
            if (AudioClipFactory.Instance.GetEmojiClip(emoji.Name) is { } clip)
                vehicle.SetEmojiSound(clip);
        }

        new EmojiEvent(vehicle, emoji.Type).Launch();
    }

    private void Deactivate()
    {
        if (!_isShown)
            return;

        _isShown = false;
        Bounce.Hide(OnHidden);
    }

    private void OnHidden()
    {
        if (IsTracking)
            Bubble.SetActive(false);
        else
            Object.Destroy();
    }
}
