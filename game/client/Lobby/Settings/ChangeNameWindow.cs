using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.Social.Presence;
using Grimtread.Client.Tutorial;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.UI.Effects;
using Grimtread.Model;
using Grimtread.Model.Accounts;
using Grimtread.Model.Bots;
using Grimtread.Model.Tutorials;
using Vek.Cloud.Client.Players;
using Vek.Core.Collections;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Settings;

/// <summary>Lets the player choose a name. It is also the last step of the tutorial.</summary>
[Window(WindowItemType.Popup)]
public sealed class ChangeNameWindow : Window
{
    private bool _isSaving;

    public required InputField Field { get; init; }

    public required Text LabelTitle { get; init; }

    public required Text LabelError { get; init; }

    public required Button ButtonSave { get; init; }

    public required Button ButtonRandom { get; init; }

    public required Button ButtonClose { get; init; }

    public required Button ButtonCloseBackground { get; init; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Dialog("change name", "", 860f, 460f).HidingOnClose();
        var field = UIFactory.InputField(frame.Body, Localization.Get("[ui_name_hint]")).At(Alignment.TopLeft, 50f, -156f, 644f, 92f);
        field.CharacterLimit = PlayerName.MaxLength;
        field.Label!.Verbatim().FontSize = 36f;
        return frame.Attach(new ChangeNameWindow
        {
            Field = field,
            LabelTitle = frame.Title,
            LabelError = UIKit.Label(frame.Body, "[ui_name_forbidden]").Tinted(Theme.Enemy).Across(Alignment.Top, -260f, 40f, 50f).Hidden(),
            ButtonRandom = UIKit.IconButton<ButtonWidget>(frame.Body, "dice", 50f).At(Alignment.TopRight, -50f, -156f, 100f, 92f),
            ButtonSave = UIKit.MainButton<ButtonWidget>(frame.Body, "[ui_save]", 36f).InButtonRow(0),
            ButtonClose = frame.Close,
            ButtonCloseBackground = frame.Background,
        });
    }

    public static bool IsForbiddenSymbolContains(string text) => text.Length > 0 && !PlayerName.IsAllowed(text);

    public override void OnShow(IWindowArgs? args)
    {
        ButtonClose.Object.SetActive(LocalProfile.Instance.Tutorial.CurrentStage != (byte)TutorialStageType.Renaming);
        ButtonCloseBackground.IsEnabled = true;
        LabelTitle.Value = Localization.Get("[ui_name_title]");
        Field.Value = Hero.Instance.Player.Name;
        Field.Focus();
        CameraBlurBehaviour.Show();
    }

    public override void OnHide()
    {
        Field.Unfocus();
        CameraBlurBehaviour.Hide();
    }

    /// <summary>Greets the new player, and keeps a click beside the panel from closing it.</summary>
    public void AsTutorial()
    {
        LabelTitle.Value = Localization.Get("[tutorial_info_renaming]");
        ButtonCloseBackground.IsEnabled = false;
    }

    protected override void OnCreated()
    {
        ButtonSave.Clicked += () => Save().Forget();
        ButtonRandom.Clicked += OnButtonRandom;
        Field.Submitted += _ => ButtonSave.Click();
        Field.Changed += ValidateTextInput;
    }

    private static string RandomName() => Application.Get<BotConfigStorage>().GetNames("en").FindAll(PlayerName.IsAllowed).Random();

    private void OnButtonRandom()
    {
        Field.Value = RandomName();
        Field.Focus(); // the click took the keyboard from the field
    }

    private void ValidateTextInput(string text)
    {
        var isForbidden = IsForbiddenSymbolContains(text);
        Field.Label!.Color = isForbidden ? Theme.Enemy : Theme.TextStrong;
        LabelError.Object.SetActive(isForbidden);
    }

    private async Task Save()
    {
        var name = string.IsNullOrWhiteSpace(Field.Value) ? RandomName() : Field.Value;
        if (_isSaving || IsForbiddenSymbolContains(name))
            return;

        new LobbyChangeNameEvent(name).Launch();
        _isSaving = true;
        var isRenamed = await new ChangePlayerPropertiesTask(name).SendAsync(ObjectLifetime.Of(this));
        _isSaving = false;
        if (isRenamed)
        {
            if (!TutorialManager.Instance.IsLobbyTutorialCompleted)
                TutorialManager.Instance.CompleteTutorial();
            PlayersInfoManager.Instance.RequestAndCacheHeroInfo();
        }

        UIManager.Instance.DirectlyHide<ChangeNameWindow>();
    }
}
