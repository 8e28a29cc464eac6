/*
 * Pairs the name of a battle's closing event with the battle's result.
 */
using Grimtread.Model.Messages;

namespace Grimtread.Client.Platform.Analytics;

// SHELL(flow)
public sealed class BattleFinishAnalyticsEvent(string eventName, BattleResultParam result) : BattleBaseEvent(eventName)
{
    public BattleResultParam Result => result;
}
