/*
 * Shows the outcome of binding an account to a social id and lets the developer choose how to go
 * on. OnShow unpacks the response and the two pending ids, and Configurate turns the binding
 * result into texts and visible buttons. Change resets the local authorization, stores the ids and
 * goes to the lobby scene. Create does the same after a successful detach request, and the merge
 * buttons go there after a successful merge request, without the reset. All of them use the
 * pending ids, so OnShow has to come before any click.
 */
using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.UI;
using Grimtread.Model.Messages;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Network;
using Vek.Network.Client;
using Vek.Network.GameServer;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Developer;

/// <param name="Response">Null when the request failed. Read only while the window is being shown.</param>
public sealed record TestAuthorizationBindingResult(AuthorizationBinderResponse? Response, string FacebookId, string GoogleId)
    : IWindowArgs;

/// <summary>Shows the outcome of an account binding and offers the ways to resolve a conflict.</summary>
[Window(WindowItemType.Popup)]
public sealed class TestAuthorizationBindingResultWindow : Window
{
    /// <summary>
    /// Ids of the current attempt, replaced on each show. An empty string means that the provider
    /// took no part in it.
    /// </summary>
    private string _pendingFacebookId = "";
    private string _pendingGoogleId = "";

    public required SceneObject ObjectLoading { get; init; }

    public required Text LabelResultDescription { get; init; }

    public required Text LabelNewUserIdentity { get; init; }

    public required Button ButtonCancel { get; init; }

    public required Button ButtonChange { get; init; }

    public required Button ButtonCreate { get; init; }

    public required Button ButtonMergeWithMe { get; init; }

    public required Button ButtonMergeWithNew { get; init; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Dialog("account binding result", "Binding result", 1100f, 680f).HidingOnClose();
        // Change and Create share one place, x -250 and y 50. That works because Configurate shows
        // them for different binding results and so never together.
        var window = new TestAuthorizationBindingResultWindow
        {
            LabelResultDescription = UIKit.Title(frame.Body, "").Across(Alignment.Top, -140f, 60f),
            LabelNewUserIdentity = UIKit.Label(frame.Body, "", Theme.Medium).Across(Alignment.Top, -210f, 170f),
            ButtonMergeWithMe = AddButton("Merge with me", -250f, 160f),
            ButtonMergeWithNew = AddButton("Merge with new", 250f, 160f),
            ButtonChange = AddButton("Change", -250f, 50f),
            ButtonCreate = AddButton("Create", -250f, 50f),
            ButtonCancel = AddButton("Cancel", 250f, 50f),
            ObjectLoading = UIKit.Backdrop(frame.Body, Theme.PanelDeep.WithAlpha(0.6f)).Object,
        };
        // The text includes a user name, so tags in it must appear as plain characters.
        window.LabelNewUserIdentity.HasTags = false;
        window.ButtonCancel.Clicked += frame.Close.Click;
        return frame.Attach(window);

        Button AddButton(string caption, float x, float y) =>
            UIKit.QuietButton<Button>(frame.Body, caption).At(Alignment.Bottom, x, y, 460f, 90f);
    }

    public override void OnShow(IWindowArgs? args)
    {
        (var response, _pendingFacebookId, _pendingGoogleId) = (TestAuthorizationBindingResult)args!;
        Configurate(response);
    }

    public void Configurate(AuthorizationBinderResponse? response)
    {
        // A missing response gives null, which is kept apart from the server's own Failed: the
        // first is shown as "FAILED", the second as "failed".
        var result = (SocialBindingResult?)response?.BindingResult.Value;
        ObjectLoading.SetActive(false);
        LabelResultDescription.Value = result switch
        {
            null => "FAILED",
            SocialBindingResult.Failed => "failed",
            SocialBindingResult.Completed => "completed",
            SocialBindingResult.NewProfileWillCreated => "new profile will created",
            SocialBindingResult.NewProfileWillLoaded => "new profile will loaded",
            SocialBindingResult.CanMerge => "can merge",
            _ => "",
        };
        LabelNewUserIdentity.Value = response?.AnotherProfileInfo is { IsInitialized: true } other
            ? $"NEW ID: {other.UserId.Value}\n{other.UserName.Value}\ntrophies: {other.TotalTrophies.Value}"
            : "";
        ButtonCreate.Object.SetActive(result == SocialBindingResult.NewProfileWillCreated);
        ButtonChange.Object.SetActive(result is SocialBindingResult.NewProfileWillLoaded or SocialBindingResult.CanMerge);
        ButtonMergeWithMe.Object.SetActive(result == SocialBindingResult.CanMerge);
        ButtonMergeWithNew.Object.SetActive(result == SocialBindingResult.CanMerge);
        // Reads the states set just above, so it has to come after them. CanMerge shows Change and
        // therefore Cancel too; Completed shows neither Change nor Create, so Cancel is hidden.
        ButtonCancel.Object.SetActive(ButtonCreate.Object.IsActive || ButtonChange.Object.IsActive);
        // With other results nothing is stored yet: the ids stay pending until a button leads to
        // SaveAndReload.
        if (result == SocialBindingResult.Completed)
            SaveResult();
    }

    protected override void OnCreated()
    {
        ButtonChange.Clicked += OnButtonChange;
        ButtonCreate.Clicked += OnButtonCreate;
        ButtonMergeWithMe.Clicked += () => SendRequest(mergeIntoCurrent: true);
        ButtonMergeWithNew.Clicked += () => SendRequest(mergeIntoCurrent: false);
    }

    /// <summary>
    /// Skips empty ids, so binding only a Google id doesn't overwrite a stored Facebook id with an
    /// empty one.
    /// </summary>
    private void SaveResult()
    {
        if (_pendingFacebookId.Length > 0)
            LocalStorage.SetFacebookId(_pendingFacebookId);

        if (_pendingGoogleId.Length > 0)
            LocalStorage.SetGoogleId(_pendingGoogleId);
    }

    private void SaveAndReload()
    {
        SaveResult();
        SceneManager.ProcessToLobbyScene();
    }

    /// <summary>
    /// Also the success step of Create. The reset comes first, so that the pending ids are written
    /// after it.
    /// </summary>
    private void OnButtonChange()
    {
        LocalStorage.ResetAuthorization();
        SaveAndReload();
    }

    /// <summary>
    /// Local authorization is touched only after the server has confirmed the detaching; otherwise
    /// the window shows "FAILED".
    /// </summary>
    private void OnButtonCreate() =>
        Send<DetachDeviceResponse>(NetworkPool.GetOperation<DetachDeviceRequest>(), response => response.Result.Value, OnButtonChange);

    private void SendRequest(bool mergeIntoCurrent)
    {
        ObjectLoading.SetActive(true);
        var request = NetworkPool.GetOperation<AuthorizationMergeRequest>();
        (request.FacebookId.Value, request.GoogleId.Value) = (_pendingFacebookId, _pendingGoogleId);
        request.MergeIntoCurrent.Value = mergeIntoCurrent;
        Send<AuthorizationMergeResponse>(request, response => response.Result.Value, SaveAndReload);
    }

    /// <summary>
    /// A response that hasSucceeded refuses is handled like a request that failed: both end in
    /// ShowFailure.
    /// </summary>
    private void Send<TResponse>(INetworkRequest request, Predicate<TResponse> hasSucceeded, Action onSuccess)
        where TResponse : class, INetworkResponse
    {
        var task = new SendRequestTask<TResponse>(request) { IncreasedTimeout = true };
        task.AddOnComplete(_ => (hasSucceeded(task.Response!) ? onSuccess : ShowFailure)());
        task.AddOnFail(_ => ShowFailure());
        task.Launch();
    }

    /// <summary>
    /// The answer can come after the window is gone, so its existence is checked before its
    /// controls are touched.
    /// </summary>
    private void ShowFailure()
    {
        if (this.Exists())
            Configurate(null);
    }
}
