using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Requests;
using Grimtread.Model.Emojis;
using Vek.Core.Geometry;
using Vek.Engine.Sound;
using Vek.Engine.Storage;
using Vek.Engine.UI;
using Vek.Simulation.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Emojis;

/// <summary>The emoji picker: chooses the cell that the pointer is dragged toward and sends its emoji to the battle server.</summary>
[Window(WindowItemType.Widget)]
public sealed class EmojiWidget : Window
{
    private const string LastUsedKey = "LastUsedEmoji";

    public required EmojiChatButton ChatButton;
    public required EmojiWidgetCell[] Cells;
    public required AudioSource Sound;

    private EmojiWidgetCell? _selected;
    private EmojiConfig.Emoji? _lastUsed;

    public override void OnShow(IWindowArgs? args)
    {
        var ids = LocalProfile.Instance.Emoji.UserActiveEmojis.Value ?? [];
        for (var i = 0; i < Cells.Length; i++)
            Cells[i].Setup(i < ids.Count ? EmojiLookup.Find(ids[i]) : null);

        var lastUsed = StoredSettings.Has(LastUsedKey) ? EmojiLookup.Find(StoredSettings.GetInt(LastUsedKey)) : null;
        if (lastUsed != null)
            SetLastUsed(lastUsed);
    }

    protected override void OnCreated()
    {
        ChatButton.OnCancel += ClosePicker;
        ChatButton.OnSelect += Send;
        ChatButton.OnDragSelection += Pick;
    }

    private void Pick(Vector2 pointer)
    {
        var centre = ((RectTransform)ChatButton.Transform).WorldCenter;
        var cell = Cells
            .Where(static cell => cell.Config != null)
            .MinBy(cell => Vector2.Angle(pointer - centre, ((RectTransform)cell.Transform).WorldCenter - centre));
        if (cell == _selected)
            return;

        _selected?.Highlight(false);
        _selected = cell;
        _selected?.Highlight(true);
        Sound.Play(Sounds.Clips.CloseButtonClick);
    }

    private void Send()
    {
        if ((_selected?.Config ?? _lastUsed) is { } emoji && CharacterManager.Instance.GetHeroCharacter() is { } hero)
        {
            new BattleEmojiSendEvent(emoji.Name ?? "").Launch();
            new BattleEmojiTask(hero.CharacterId, emoji.Id).Launch();
            StoredSettings.SetInt(LastUsedKey, emoji.Id);
            SetLastUsed(emoji);
            ChatButton.StartRecallTimer(emoji.RecallTime);
        }

        ClosePicker();
    }

    private void SetLastUsed(EmojiConfig.Emoji emoji)
    {
        _lastUsed = emoji;
        ChatButton.Icon.Sprite = emoji.GetSprite();
    }

    private void ClosePicker()
    {
        ChatButton.SwitchPressed(false);
        _selected = null;
    }
}
