/*
 * Turns the tutorial's running counts into funnel steps. Each public method picks a table and
 * passes an index to StepAt, which checks the range. Mind the base: points and kills count from 0,
 * boosters from 1.
 */
using Vek.Core.Logging;

namespace Grimtread.Client.Platform.Analytics;

public static class TutorialEventStepExtensions
{
    /// <summary>
    /// The position is the index, so the order matters; the steps' own numbers have gaps and can't
    /// be computed.
    /// </summary>
    private static readonly TutorialEventStep[] Points =
    [
        TutorialEventStep.Achived_1th_MovingPoint, TutorialEventStep.Achived_2nd_MovingPoint, TutorialEventStep.Achived_3rd_MovingPoint,
        TutorialEventStep.Achived_4th_MovingPoint, TutorialEventStep.Achived_5th_MovingPoint, TutorialEventStep.Achived_6th_MovingPoint,
    ];

    private static readonly TutorialEventStep[] Kills =
    [
        TutorialEventStep.Destroyed_1th_tank, TutorialEventStep.Destroyed_2nd_tank, TutorialEventStep.Destroyed_3rd_tank,
        TutorialEventStep.Destroyed_4th_tank, TutorialEventStep.Destroyed_5th_tank, TutorialEventStep.Destroyed_6th_tank,
    ];

    /// <summary>
    /// A count of 1 reads entry 0, and a count of 0 becomes -1, which StepAt rejects.
    /// </summary>
    private static readonly TutorialEventStep[] Boosters =
        [TutorialEventStep.BoosterTaken_1st, TutorialEventStep.BoosterTaken_2nd, TutorialEventStep.BoosterTaken_3rd];

    /// <summary>The step of a moving point, counted from 0.</summary>
    public static TutorialEventStep FromPointNumber(int index) => StepAt(Points, index);

    /// <summary>The step of a kill, counted from 0.</summary>
    public static TutorialEventStep FromKillsCount(int index) => StepAt(Kills, index);

    /// <summary>The step of a booster, counted from 1.</summary>
    public static TutorialEventStep FromBoosterCounter(int count) => StepAt(Boosters, count - 1);

    private static TutorialEventStep StepAt(TutorialEventStep[] steps, int index)
    {
        if (index >= 0 && index < steps.Length)
            return steps[index];

        // A wrong index is logged instead of thrown, so the caller goes on with GreetingsTip and
        // can't tell it from a real result.
        Log.Error("wrong count");
        return TutorialEventStep.GreetingsTip;
    }
}
