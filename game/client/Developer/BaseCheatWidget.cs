/*
 * Builds and runs the cheat panel that the lobby and battle variants share. Build creates the
 * layer, the dialog and the small button, attaches the widget, hands it its containers and then
 * lets Subscribe add the buttons. From then on OnUpdate watches for the revealing gesture and
 * calls Enable or Disable, while the small button only opens and collapses the content. Whether
 * the button is revealed is a static state, so it carries over from one panel to the next.
 */
using Grimtread.Client.UI;
using Grimtread.Model;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Device;
using Vek.Toolkit.Diagnostics;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Developer;

/// <summary>A collapsible panel of cheats. Control+D or five fingers reveal its button, and the statistics overlay with it.</summary>
public abstract class BaseCheatWidget : Window
{
    private const int RevealingTouches = 5;
    private const long RaisePeriod = 5000;
    private const int Columns = 2;
    private const float Width = 1000f;
    private const float RowHeight = 100f;

    /// <summary>
    /// Shared by all subclasses: a panel created after another one was revealed shows its button at
    /// once, because OnCreated reads this field.
    /// </summary>
    private static bool _isDisabled = true;

    private readonly Stopwatch _upTimer = Stopwatch.StartNew();
    private SceneObject _containerButton = null!;
    private SceneObject _containerContent = null!;
    private RectTransform _body = null!;
    private int _buttonCount;
    private int _touches;

    /// <summary>The panel's content area, to which a subclass adds its own elements.</summary>
    protected RectTransform Body => _body;

    public static SceneObject Build<T>()
        where T : BaseCheatWidget, new()
    {
        var root = UIKit.Layer("cheats");
        var content = WindowFrame.Dialog("content", "Cheats", Width, 780f);
        content.Root.SetParent(root);
        content.Root.Filling();
        var main = UIKit.QuietButton<Button>(root, "Cheats", Theme.Small).At(Alignment.Left, 12f, 120f, 160f, 60f);
        // OnCreated, Enable and Disable use the containers assigned next, and AddButton needs the
        // body, so the assignment has to precede Subscribe.
        var widget = root.Object.Add(new T { CoroutineAnimation = false });
        (widget._containerButton, widget._containerContent, widget._body) = (main.Object, content.Root.Object, content.Body);
        main.Clicked += widget.OnButton;
        content.Close.Clicked += widget.OnButton;
        widget.Subscribe();
        return root.Object;
    }

    public override void OnShow(IWindowArgs? args)
    {
    }

    public void OnButton() => _containerContent.SetActive(!_containerContent.IsActive);

    public void ShowContent() => _containerContent.SetActive(true);

    public void HideContent() => _containerContent.SetActive(false);

    public void Enable()
    {
        // The static field outlives the widget, so it needs this callback to return to hidden when
        // the process state is reset.
        ProcessState.OnReset(static () => _isDisabled = true);
        _containerButton.SetActive(true);
        _isDisabled = false;
        StatisticsOverlayWidget.Create();
    }

    public void Disable()
    {
        // Collapses the content too; with only the button hidden, an open panel would stay on the
        // screen.
        HideContent();
        _containerButton.SetActive(false);
        _isDisabled = true;
        StatisticsOverlayWidget.Instance?.Object.Destroy();
    }

    /// <summary>Adds the subclass's cheat buttons.</summary>
    protected abstract void Subscribe();

    protected void AddButton(string caption, Action action)
    {
        // The tuple is evaluated from left to right, so both parts see the old count and only then
        // does it grow. The fifth button has count 4, which gives column 0 and row 2.
        var (column, row) = (_buttonCount % Columns, _buttonCount++ / Columns);
        // The columns lie 470 apart, at x = -235 and 235; with buttons 440 wide, this leaves a gap
        // of 30. Each row goes 100 further down, starting below the header.
        var (x, y) = ((column - 0.5f) * (Width / Columns - 30f), -WindowFrame.HeaderHeight - 16f - row * RowHeight);
        UIKit.QuietButton<Button>(_body, caption).At(Alignment.Top, x, y, Width / Columns - 60f, RowHeight - 16f).Clicked += action;
    }

    /// <summary>Adds a button that collapses the panel before it acts.</summary>
    protected void AddClosingButton(string caption, Action action) => AddButton(caption, HideContent + action);

    protected static void ToggleNetworkOverlay() => NetworkDebug.Instance?.Toggle();

    protected override void OnCreated()
    {
        HideContent();
        _containerButton.SetActive(!_isDisabled);
    }

    protected override void OnUpdate()
    {
        // Outside development neither the keys nor the touches reveal the panel, and it is not
        // raised.
        if (Application.Environment != Model.Environment.Development)
            return;

        // The last sibling is drawn over the others. Repeating this every five seconds brings the
        // panel back above siblings that were added in the meantime.
        if (_upTimer.ElapsedMilliseconds > RaisePeriod)
        {
            _upTimer.Restart();
            Transform.SetAsLastSibling();
        }

        var earlierTouches = _touches;
        _touches = TouchCounter.Count;
        // Acts only in the frame in which the count becomes five, so that held fingers don't
        // toggle the panel again and again. Going from 4 to 5 or from 6 to 5 counts; staying at 5
        // or jumping from 4 to 6 does not.
        var isTouched = _touches == RevealingTouches && earlierTouches != RevealingTouches;
        if (!isTouched && !DeveloperKeys.WasPressed(Key.D))
            return;

        if (_isDisabled)
            Enable();
        else
            Disable();
    }
}
