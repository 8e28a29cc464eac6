/*
 * Stores each status text with its priority and redraws the label after every change. Texts are
 * the keys, so adding one again updates its priority but keeps its place in the order, which
 * decides ties.
 */
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Overheads;

/// <summary>Shows the status label with the highest priority of one HUD. Of equal priorities the earliest wins.</summary>
public sealed class EffectHudWidget : Component
{
    public required Text Label;

    private readonly OrderedDictionary<string, int> _priorities = [];

    public void AddEffect(string text, int priority)
    {
        _priorities[text] = priority;
        ReDraw();
    }

    public void RemoveEffect(string text)
    {
        _priorities.Remove(text);
        ReDraw();
    }

    public void OnDie()
    {
        _priorities.Clear();
        ReDraw();
    }

    private void ReDraw()
    {
        // Starting from 0 means that only positive priorities are shown; with none, the label is
        // emptied.
        var (best, bestPriority) = ("", 0);
        foreach (var (text, priority) in _priorities)
        {
            if (priority > bestPriority)
                (best, bestPriority) = (text, priority);
        }

        Label.Value = best;
    }
}
