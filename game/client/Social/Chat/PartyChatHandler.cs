using Grimtread.Client.Session.Profile;
using Grimtread.Client.Social.Parties;
using Grimtread.Model;
using Grimtread.Model.Chat;
using Grimtread.Model.Rules;
using Grimtread.Model.Social;
using Vek.Core.Texts;
using Vek.Core.Time;

namespace Grimtread.Client.Social.Chat;

/// <summary>The chat of the current party. The player's own lines appear when the lobby server delivers them back.</summary>
public sealed class PartyChatHandler
{
    private readonly PartyManager _manager;
    private readonly List<PartyMessage> _chatMessages = [];

    internal PartyChatHandler(PartyManager manager)
    {
        _manager = manager;
        manager.OnMessageReceived += OnMessageReceived;
        manager.OnPartyChanged += OnPartyChanged;
    }

    public event Action? OnChatUpdate;

    /// <summary>The lines in the order in which they were sent.</summary>
    public IReadOnlyList<PartyMessage> ChatMessages => _chatMessages;

    public PartyMessage? LastMessage => _chatMessages.LastOrDefault();

    /// <summary>Censors the text and sends it to the party.</summary>
    public void SendChatMessage(string text)
    {
        var message = PartyManager.NewMessage(PartyMessage.MessageType.UserText);
        message.UserText = CensorSystem.Instance.Process(text, LanguageCode.Get(Language.GetLanguage()));
        message.SentTimestamp = TimeInfo.GlobalTimestamp;
        _manager.SendMessage(message);
    }

    private void OnMessageReceived(PartyMessage message)
    {
        if (message.Type != PartyMessage.MessageType.UserText)
            return;

        _chatMessages.Add(message);
        if (_chatMessages.Count > Application.Get<GameConfigStorage>(ABTestConfiguration.UserCategory).GetConfig()!.Chat.MessagesCount)
            _chatMessages.RemoveAt(0);

        _chatMessages.Sort((a, b) => a.SentTimestamp.CompareTo(b.SentTimestamp));
        OnChatUpdate?.Invoke();
    }

    private void OnPartyChanged(Party? previous, Party? party)
    {
        if (party == null)
            _chatMessages.Clear();
    }
}
