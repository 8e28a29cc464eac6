/*
 * Runs the opening of a reward as a small state machine held in CurrentPhase. Setup creates the
 * item widgets and connects the box animator; after that, presses on TapArea reach ProcessTap,
 * which opens the box, steps through the items and starts the summary and closing routines. Those
 * routines move the phase on by themselves after their waits. Build makes the object tree, and
 * Setup has to follow it before the first press, because the items and callbacks come from there.
 */
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Grimtread.Client.Unplaced.Widgets;
using Grimtread.Model.Equipment;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;
using System.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Routines;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Layout;

namespace Grimtread.Client.Unplaced.Boxes;

/// <summary>The opening of one box: a click opens it, each further click shows an item, and a summary lists them all.</summary>
public sealed class BoxWidget : Component
{
    private const string TapTrigger = "Tap";
    private const float IdleInterval = 1.5f;
    private const float ShowFinalInterval = 0.2f;
    private const float DestroyTime = 0.1f;

    /// <summary>
    /// The sine makes one swell per trigger: scale 1 at the start, 1.1 halfway through the 0.5
    /// seconds, and 1 again at the end, so the return to rest shows no jump.
    /// </summary>
    private static readonly AnimatorGraph TitlePulse = new AnimatorGraph()
        .State("rest", 0f)
        .State(TapTrigger, 0.5f, static (title, t) => title.Transform.LocalScale = Vector3.One * (1f + 0.1f * MathF.Sin(t * MathF.PI)),
            next: "rest")
        .Change(null, TapTrigger, TapTrigger);

    /// <summary>
    /// Filled together with _boxItemWidgetsFinal in CreateItems, so the same index means the same
    /// reward item in both lists.
    /// </summary>
    private readonly List<ItemWidget> _boxItemWidgets = [];
    private readonly List<BoxItemWidget> _boxItemWidgetsFinal = [];
    private Action? _onComplete;
    private Action? _onShowFinal;
    /// <summary>
    /// Index in _boxItemWidgets of the item on show. It only grows, and stops at the last item.
    /// </summary>
    private int _tapIndex;
    private bool _isTitleTurn;

    /// <summary>
    /// Phases only move forward. Closed comes first and is therefore the default value; a box
    /// without an animator goes from there straight to ShowingItems.
    /// </summary>
    public enum Phase
    {
        Closed,
        Opening,
        ShowingItems,
        ShowingSummary,
        ReadyToClose,
        Closing,
    }

    /// <summary>The full-screen button that advances the opening, so that a touch and the mouse each count as one press.</summary>
    public required Button TapArea { get; init; }

    public required Animator Title { get; init; }

    /// <summary>The animator of the closed box, or null for a box that opens at once.</summary>
    public BoxAnimator? BoxAnimator { get; set; }

    public required Transform ItemsParent { get; init; }

    public required SceneObject FinalPanel { get; init; }

    public required Transform FinalParent { get; init; }

    public required ParticleSystem ParticlesGlow { get; init; }

    public Phase CurrentPhase { get; private set; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer("box");
        var title = UIKit.Title(root, Localization.PointerKey("[ui_lobby_tap_to_open]", "[ui_lobby_click_to_open]"), Theme.Large)
            .At(Alignment.Center, 0f, -320f, 1200f, 64f);
        var summary = UIKit.Group(root, "summary").Hidden();
        UIKit.Title(summary, "[ui_battle_rewards]", Theme.Huge).At(Alignment.Center, 0f, 320f, 1200f, 90f);
        UIKit.Label(summary, Localization.PointerKey("[ui_lobby_tap_to_continue]", "[ui_lobby_click_to_continue]"), Theme.Medium)
            .At(Alignment.Center, 0f, -340f, 1200f, 48f);
        var row = UIKit.Group(summary, "items");
        row.Object.Add(new HorizontalLayout { Spacing = 32f, ChildAlignment = Alignment.Center });
        // Initializers run in the order written, so the children of the root are created in this
        // order, with the tap area last.
        return root.Object.Add(new BoxWidget
        {
            Title = title.Object.Add(new Animator { Plan = TitlePulse }),
            BoxAnimator = BoxAnimator.Create(root),
            ItemsParent = UIKit.Group(root, "items"),
            FinalPanel = summary.Object,
            FinalParent = row,
            ParticlesGlow = UIParticles.Burst(root, 520f),
            TapArea = UIKit.Backdrop(root, Color.Clear),
        }).Object;
    }

    /// <summary>Adds up the parts among the items, by vehicle and by gear.</summary>
    public static void GetPartsAmount(
        IEnumerable<BoxItem> items, Dictionary<VehicleConfig.Identifier, int> vehiclePartsAmount,
        Dictionary<GearConfig.Identifier, int> gearPartsAmount)
    {
        // Adds to whatever the dictionaries already hold and does not clear them. Two entries of 5
        // and 3 parts for one vehicle give 8; items that are not parts are passed over.
        foreach (var item in items.OfType<BasePartBoxItem>())
        {
            if (item.Part is VehiclePart { VehicleConfigId: var vehicle })
                vehiclePartsAmount[vehicle] = vehiclePartsAmount.GetValueOrDefault(vehicle) + item.Amount;
            else if (item.Part is GearPart { GearConfigId: var gear })
                gearPartsAmount[gear] = gearPartsAmount.GetValueOrDefault(gear) + item.Amount;
        }
    }

    /// <param name="onComplete">Runs when the player has dismissed the summary.</param>
    public void Setup(Reward reward, Action? onComplete, Action? onShowFinal)
    {
        (_onComplete, _onShowFinal) = (onComplete, onShowFinal);
        // Must come before the box is opened: without an animator OnOpen runs at the end of this
        // method and activates the first item widget at once.
        CreateItems(reward.Rewards);
        UITimer.StartTimer(null, OnIdleTick, IdleInterval, Object, noDuplicates: true).SetStep(IdleInterval);
        if (BoxAnimator != null)
            BoxAnimator.Setup(OnOpen, OnGlow);
        else
            OnOpen();
    }

    public void ProcessTap()
    {
        // ShowingSummary and Closing have no case, so presses during the reveal and the closing
        // delay do nothing and cannot start a routine twice.
        switch (CurrentPhase)
        {
            case Phase.Closed:
                CurrentPhase = Phase.Opening;
                Title.Object.SetActive(false);
                BoxAnimator?.Open();
                break;
            case Phase.Opening:
                // A press during the opening animation skips the rest of it and goes directly to
                // the first item.
                OnOpen();
                break;
            // With three items the index goes 0, 1, 2 on two presses, and the third press falls
            // through to the summary. With no items the limit is -1, so the first press leads
            // there.
            case Phase.ShowingItems when _tapIndex < _boxItemWidgets.Count - 1:
                _boxItemWidgets[_tapIndex].Activate(false);
                _boxItemWidgets[++_tapIndex].Activate(true);
                break;
            case Phase.ShowingItems:
                StartRoutine(ShowFinal());
                break;
            case Phase.ReadyToClose:
                StartRoutine(Close());
                break;
        }
    }

    public void OnOpen()
    {
        // Reached from the box animator's callback, from a press that cuts the animation short, or
        // from Setup when there is no animator.
        CurrentPhase = Phase.ShowingItems;
        Title.Object.SetActive(false);
        BoxAnimator?.Object.SetActive(false);
        // ElementAtOrDefault gives null for a reward without items, where an indexer would throw.
        _boxItemWidgets.ElementAtOrDefault(_tapIndex)?.Activate(true);
        Sounds.Play(Sounds.Clips.TrophyBoxOpen);
    }

    public void OnGlow() => ParticlesGlow.Play();

    protected override void OnCreated() => TapArea.Clicked += ProcessTap;

    private void CreateItems(List<BoxItem> items)
    {
        var vehicleParts = new Dictionary<VehicleConfig.Identifier, int>();
        // The totals cover the whole reward and are complete before the first widget is set up, so
        // each widget sees the final sums. The gear totals go to a throwaway dictionary.
        GetPartsAmount(items, vehicleParts, []);
        foreach (var (index, item) in items.Index())
        {
            var single = ObjectTemplates.Create<BoxItemWidget>(ItemsParent)!;
            // The second argument is the number of items still to come: 2, 1 and 0 for a reward of
            // three. Summary entries get 0.
            single.Setup(item, items.Count - index - 1, vehicleParts, final: false);
            _boxItemWidgets.Add(single);
            var entry = ObjectTemplates.Create<BoxItemWidget>(FinalParent)!;
            entry.Setup(item, 0, vehicleParts, final: true);
            _boxItemWidgetsFinal.Add(entry);
        }
    }

    // The box and the title take turns in asking for a click.
    private void OnIdleTick(UITimer timer)
    {
        if (_isTitleTurn)
            Title.SetTrigger(TapTrigger);
        else if (CurrentPhase == Phase.Closed)
            BoxAnimator?.Idle();
        // The flag starts false, so the box has the first turn. With a tick of 1.5 seconds each of
        // the two has its turn every 3 seconds.
        _isTitleTurn = !_isTitleTurn;
        // The timer is rearmed by hand here; this is what the handler does to keep the alternation
        // going.
        timer.ResetCountdown();
        timer.StartCountdown();
    }

    private IEnumerator ShowFinal()
    {
        CurrentPhase = Phase.ShowingSummary;
        _onShowFinal?.Invoke();
        _boxItemWidgets.ElementAtOrDefault(_tapIndex)?.Activate(false);
        FinalPanel.SetActive(true);
        foreach (var entry in _boxItemWidgetsFinal)
        {
            entry.Activate(true);
            // The wait also follows the last entry, so five items keep the summary closed to
            // presses for about a second.
            yield return Wait.Seconds(ShowFinalInterval);
        }

        CurrentPhase = Phase.ReadyToClose;
    }

    private IEnumerator Close()
    {
        CurrentPhase = Phase.Closing;
        yield return Wait.Seconds(DestroyTime);
        // The box is destroyed before the callback runs, so the callback may put a new box in its
        // place, as LobbyBoxWindow does with RestartWindow.
        Object.Destroy();
        _onComplete?.Invoke();
    }
}
