using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.Unplaced.Requests;
using Grimtread.Model.Popups;
using Vek.Core.Logging;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Layout;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Lobby;

public sealed record RateUsWindowArg(int RateGameScheduleConfigId) : IWindowArgs;

/// <summary>
/// The window that asks for a rating and reports each pressed button to the lobby server. Call <see cref="Configurate"/> after opening it.
/// </summary>
[Window(WindowItemType.Popup)]
public sealed class RateUsWindow : Window
{
    private const int MinPositiveStars = 4;

    private RateGameScheduleConfig _scheduleConfig = new();
    private IReadOnlyList<RateGameWindowConfig> _windowConfigs = [];

    public required Text MainText { get; init; }

    public required RateUsWindowStars Stars { get; init; }

    public required IReadOnlyDictionary<RateGameWindowButtonType, Button> Buttons { get; init; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Dialog("rate us", "", 1100f, 480f).HidingOnClose();
        var row = UIFactory.Box(frame.Body, "buttons").Across(Alignment.Bottom, 44f, 84f);
        row.Object.Add(new HorizontalLayout { Spacing = 20f, ChildAlignment = Alignment.Center });
        return frame.Attach(new RateUsWindow
        {
            MainText = frame.Title,
            Stars = RateUsWindowStars.Create(frame.Body).At(Alignment.Top, 0f, -166f, 700f, 120f),
            Buttons = new Dictionary<RateGameWindowButtonType, Button>
            {
                [RateGameWindowButtonType.Close] = frame.Close,
                [RateGameWindowButtonType.NewerShowAgain] = Sized(UIKit.QuietButton<ButtonWidget>(row, "[ui_rate_never]", 28f)),
                [RateGameWindowButtonType.Later] = Sized(UIKit.QuietButton<ButtonWidget>(row, "[ui_rate_later]", 28f)),
                [RateGameWindowButtonType.Support] = Sized(UIKit.QuietButton<ButtonWidget>(row, "[ui_report_problem]", 28f)),
                [RateGameWindowButtonType.Continue] = Sized(UIKit.MainButton<ButtonWidget>(row, "[ui_continue]", 28f)),
                [RateGameWindowButtonType.RateUs] = Sized(UIKit.MainButton<ButtonWidget>(row, "[ui_rate_store]", 28f)),
            },
        });

        static Button Sized(Button button) => button.At(Alignment.Center, 0f, 0f, 330f, 84f);
    }

    public override void OnShow(IWindowArgs? args)
    {
    }

    /// <summary>Starts the dialog sequence of a schedule entry, given the configurations of the windows that it may refer to.</summary>
    public void Configurate(RateGameScheduleConfig schedule, IReadOnlyList<RateGameWindowConfig> windows)
    {
        (_scheduleConfig, _windowConfigs) = (schedule, windows);
        UpdateWindow(schedule.StartWindowConfigId, schedule.DefaultStars);
    }

    public void HandleStarClick(int count) =>
        UpdateWindow(count >= MinPositiveStars ? _scheduleConfig.PositiveWindowConfigId : _scheduleConfig.NegativeWindowConfigId, count);

    public void UpdateWindow(int windowConfigId, int starsCount)
    {
        Stars.UpdateStars(starsCount, isClickActive: true);
        if (_windowConfigs.FirstOrDefault(window => window.RateUsWindowId == windowConfigId) is not { } config)
            return;

        MainText.Value = Localization.Get(config.MainText ?? "");
        Buttons[RateGameWindowButtonType.Close].Object.SetActive(config.IsCloseButtonActive);
        Buttons[RateGameWindowButtonType.Continue].Object.SetActive(config.IsContinueButtonActive);
        Buttons[RateGameWindowButtonType.NewerShowAgain].Object.SetActive(config.IsNeverShowButtonActive);
        Buttons[RateGameWindowButtonType.RateUs].Object.SetActive(config.IsRateUsButtonActive);
        Buttons[RateGameWindowButtonType.Support].Object.SetActive(config.IsSupportButtonActive);
        Buttons[RateGameWindowButtonType.Later].Object.SetActive(config.IsLaterButtonActive);
    }

    protected override void OnCreated()
    {
        Stars.ConfigureAction(HandleStarClick);
        foreach (var (type, button) in Buttons)
            button.Clicked += () => OnButton(type);
    }

    private void OnButton(RateGameWindowButtonType type)
    {
        new RateGameWindowResultTask(_scheduleConfig.RateGameScheduleConditionId, type, Stars.GetStarsCount()).Launch();
        if (type == RateGameWindowButtonType.Continue)
            HandleStarClick(Stars.GetStarsCount());
        else if (type != RateGameWindowButtonType.Close)
            UIManager.Instance.Hide();

        if (type == RateGameWindowButtonType.RateUs)
            StorePage.Open();
        else if (type == RateGameWindowButtonType.Support)
            Log.Error("Support!");
    }
}
