using System.Globalization;
using Vek.Core.Collections;

namespace Grimtread.Client.Platform.Analytics;

/// <summary>A step of the tutorial has been reached. Creating the event also launches the lobby event named after the step.</summary>
public sealed class TutorialStepAnalyticsEvent : AnalyticsEvent
{
    private readonly TutorialEventStep _step;

    public TutorialStepAnalyticsEvent(TutorialEventStep step)
        : base("tutorial_step_completed")
    {
        _step = step;
        if (StartTimestamp.Length == 0)
            SetStartTimestamp();

        new LobbyEvent("tutorial__" + step.GetDescription()).Launch();
    }

    protected override void AddParams(Dictionary<string, object?> parameters)
    {
        parameters["current_tutorial_started"] = StartTimestamp;
        parameters["tutorial_step_name"] = _step.GetDescription();
        parameters["tutorial_step_number"] = ((int)_step + 1).ToString(CultureInfo.InvariantCulture);
    }
}
