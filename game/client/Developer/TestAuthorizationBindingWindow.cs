/*
 * Lets the developer bind the current account to a Facebook or Google id, or clear a stored one.
 * Configurate draws one row per provider from the ids in local storage. Set leads to Bind, which
 * sends the typed id, then hides this window and passes the response and the ids to the result
 * window. Exit stores an empty id and redraws the rows, without sending a request here.
 */
using Grimtread.Client.Platform.Storage;
using Grimtread.Client.UI;
using Grimtread.Model.Messages;
using Vek.Cloud.Client.Players;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Network;
using Vek.Network.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Developer;

/// <summary>Binds the account to a social id that the developer types in.</summary>
[Window(WindowItemType.Popup)]
public sealed class TestAuthorizationBindingWindow : Window
{
    public required SceneObject ObjectLoading { get; init; }

    public required Text LabelCurrentUserId { get; init; }

    public required ProviderRow Facebook { get; init; }

    public required ProviderRow Google { get; init; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Dialog("account binding", "Bind account", 1100f, 560f).HidingOnClose();
        return frame.Attach(new TestAuthorizationBindingWindow
        {
            LabelCurrentUserId = UIKit.Label(frame.Body, "", Theme.Medium).Across(Alignment.Top, -140f, 50f),
            Facebook = ProviderRow.Build(frame.Body, "Facebook", -230f),
            Google = ProviderRow.Build(frame.Body, "Google", -360f),
            ObjectLoading = UIKit.Backdrop(frame.Body, Theme.PanelDeep.WithAlpha(0.6f)).Object,
        });
    }

    public override void OnShow(IWindowArgs? args) => Configurate();

    public void Configurate()
    {
        // Bind leaves the backdrop on when it hides the window, so the next show has to turn it
        // off.
        ObjectLoading.SetActive(false);
        LabelCurrentUserId.Value = "user id: " + Hero.Instance.UserId;
        Facebook.Show(LocalStorage.GetFacebookId());
        Google.Show(LocalStorage.GetGoogleId());
    }

    protected override void OnCreated()
    {
        // Each Set passes an empty string for the other provider, and Bind leaves empty ids out of
        // the request.
        Facebook.Set.Clicked += () => Bind(Facebook.Input.Value, googleId: "");
        Google.Set.Clicked += () => Bind(facebookId: "", Google.Input.Value);
        Facebook.Exit.Clicked += () => Exit(LocalStorage.SetFacebookId);
        Google.Exit.Clicked += () => Exit(LocalStorage.SetGoogleId);
    }

    /// <summary>
    /// Takes the setter of one provider. ProviderRow.Show treats the empty id as unbound, so the
    /// redraw brings back the input and Set.
    /// </summary>
    private void Exit(Action<string> store)
    {
        store("");
        Configurate();
    }

    private void Bind(string facebookId, string googleId)
    {
        ObjectLoading.SetActive(true);
        var request = NetworkPool.GetOperation<AuthorizationBinderRequest>();
        if (facebookId.Length > 0)
            request.FacebookId.Value = facebookId;

        if (googleId.Length > 0)
            request.GoogleId.Value = googleId;

        var task = new SendRequestTask<AuthorizationBinderResponse>(request) { IncreasedTimeout = true };
        task.AddOnComplete(_ => ShowResult(task.Response));
        // A failed request is passed on as null, which the result window shows as "FAILED".
        task.AddOnFail(_ => ShowResult(null));
        task.Launch();

        // Serves both outcomes. If the window was destroyed during the wait, the answer is dropped
        // and no result window opens.
        void ShowResult(AuthorizationBinderResponse? response)
        {
            if (!this.Exists())
                return;

            UIManager.Instance.DirectlyHide(this);
            UIManager.Instance.Show<TestAuthorizationBindingResultWindow>(
                new TestAuthorizationBindingResult(response, facebookId, googleId));
        }
    }

    /// <summary>One provider's controls: an input and "Set" while no id is stored, the id and "Exit" otherwise.</summary>
    public sealed record ProviderRow(InputField Input, Button Set, Text Label, Button Exit)
    {
        /// <summary>
        /// Input and Label share one place, as do Set and Exit, because Show activates only one
        /// pair at a time.
        /// </summary>
        internal static ProviderRow Build(Transform parent, string provider, float y) => new(
            UIFactory.InputField(parent, provider + " id").At(Alignment.TopLeft, 50f, y, 640f, 90f),
            UIKit.QuietButton<Button>(parent, "Set " + provider).At(Alignment.TopRight, -50f, y, 330f, 90f),
            UIKit.Label(parent, "", Theme.Medium).At(Alignment.TopLeft, 50f, y, 640f, 90f),
            UIKit.QuietButton<Button>(parent, "Exit " + provider).At(Alignment.TopRight, -50f, y, 330f, 90f));

        internal void Show(string? storedId)
        {
            // Null and empty both count as unbound. The typed text is cleared on every redraw.
            var isBound = !string.IsNullOrEmpty(storedId);
            (Input.Value, Label.Value, Label.HasTags) = ("", "id: " + storedId, false);
            Input.Object.SetActive(!isBound);
            Set.Object.SetActive(!isBound);
            Label.Object.SetActive(isBound);
            Exit.Object.SetActive(isBound);
        }
    }
}
