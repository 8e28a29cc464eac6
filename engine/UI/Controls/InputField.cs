using System.Globalization;
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI.Pointers;

namespace Vek.Engine.UI.Controls;

/// <summary>A single-line text input. It reads the keyboard while it has the focus.</summary>
public sealed class InputField : Control, IPointerClick, IDragExpected, IDrag
{
    private const float BlinkTime = 0.53f;

    private string _value = "";
    private int _caret;
    private int _anchor;
    private float _blink;
    private bool _ignoresHeldKeys;
    private Vector2 _labelPosition;

    /// <summary>Raised with the new text, also when code changes it.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised when the player presses Enter.</summary>
    public event Action<string>? Submitted;

    /// <summary>The field that has the focus, or null.</summary>
    public static InputField? Focused { get; private set; }

    public string Value
    {
        get => _value;
        set => Write(value ?? "", (value ?? "").Length);
    }

    public bool IsFocused => Focused == this;

    /// <summary>The maximum number of characters; 0 for no limit.</summary>
    public int CharacterLimit { get; set; }

    /// <summary>The label that displays the text.</summary>
    public Text? Label { get; set; }

    /// <summary>Shown while the field is empty.</summary>
    public Graphic? Placeholder { get; set; }

    /// <summary>Shown while the field has the focus.</summary>
    public Graphic? FocusFrame { get; set; }

    /// <summary>The caret graphic, a child of the label.</summary>
    public Graphic? Caret { get; set; }

    /// <summary>The selection highlight, a child of the label.</summary>
    public Graphic? Selection { get; set; }

    /// <summary>The position of the caret's lower end, in pixels from the window's lower left, and its height.</summary>
    internal (Vector2 Foot, float Height) CaretOnScreen
    {
        get
        {
            if (Caret?.Rect is not { } caret)
                return default;

            var foot = caret.PixelAt(caret.Rect.min);
            return (foot, caret.PixelAt(caret.Rect.max).y - foot.y);
        }
    }

    public void Focus()
    {
        if (IsFocused || !IsInteractable || !IsOn)
            return;

        Focused?.Unfocus();
        Focused = this;
        (_anchor, _caret, _blink, _ignoresHeldKeys) = (0, _value.Length, 0f, true);
        Refresh();
    }

    public void Unfocus()
    {
        if (!IsFocused)
            return;

        Focused = null;
        _anchor = _caret;
        Refresh();
    }

    public void OnPointerClick(PointerEvent pointer) => Focus();

    public void OnDragExpected(PointerEvent pointer)
    {
        if (IsFocused)
            MoveCaret(GlyphAt(pointer.Position), isSelecting: false);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsFocused)
            MoveCaret(GlyphAt(pointer.Position), isSelecting: true);
    }

    /// <summary>Unfocuses the focused field, unless the pressed object is part of it.</summary>
    internal static void UnfocusUnless(SceneObject? pressed)
    {
        if (Focused is { } field && (pressed == null || !pressed.Transform.IsChildOf(field.Transform)))
            field.Unfocus();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        PressedScale = 1f;
        if (Label == null)
            return;

        Label.HasTags = false; // player input is shown verbatim
        _labelPosition = Label.Rect.AnchoredPosition;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Refresh();
    }

    protected override void OnDisabled()
    {
        Unfocus();
        base.OnDisabled();
    }

    protected override void OnUpdate()
    {
        if (!IsFocused)
            return;

        // A key that was held before, to drive for example, goes on repeating until another one is pressed.
        _ignoresHeldKeys &= !Keyboard.HasNewPress;
        if (_ignoresHeldKeys && !Keyboard.Strokes.IsEmpty)
            return;

        // A slow frame can hold many characters and keys, whose order matters.
        var typed = 0;
        foreach (var stroke in Keyboard.Strokes)
        {
            Type(Keyboard.Text[typed..stroke.TextIndex]);
            typed = stroke.TextIndex;
            Handle(stroke);
            if (!IsFocused)
                return;
        }

        Type(Keyboard.Text[typed..]);

        _blink = (_blink + FrameTime.Delta) % (BlinkTime * 2f);
        if (Caret != null)
            Caret.IsEnabled = _blink < BlinkTime;
    }

    private void Handle(KeyStroke stroke)
    {
        var (key, isCommand, isSelecting, _) = stroke;
        switch (key)
        {
            case Key.Left:
                MoveCaret(isCommand ? WordBefore() : CharacterBefore(), isSelecting);
                break;
            case Key.Right:
                MoveCaret(isCommand ? WordAfter() : CharacterAfter(), isSelecting);
                break;
            case Key.Home or Key.Up:
                MoveCaret(0, isSelecting);
                break;
            case Key.End or Key.Down:
                MoveCaret(_value.Length, isSelecting);
                break;
            case Key.Backspace:
                Delete(isCommand ? WordBefore() : CharacterBefore());
                break;
            case Key.Delete:
                Delete(isCommand ? WordAfter() : CharacterAfter());
                break;
            case Key.Enter or Key.KeypadEnter:
                Submitted?.Invoke(_value);
                break;
            case Key.Escape:
                Unfocus();
                break;
            case Key.A when isCommand:
                (_anchor, _caret) = (0, _value.Length);
                Refresh();
                break;
            case Key.C or Key.X when isCommand && _anchor != _caret:
                Clipboard.Text = Selected();
                if (key == Key.X)
                    Insert("");
                break;
            case Key.V when isCommand:
                Type(Clipboard.Text);
                break;
        }
    }

    private string Selected() => _value[Math.Min(_anchor, _caret)..Math.Max(_anchor, _caret)];

    /// <summary>Replaces the selection with the text's printable characters. Does nothing if there are none.</summary>
    private void Type(ReadOnlySpan<char> text)
    {
        if (text.IsEmpty)
            return;

        var clean = string.Concat(text.ToString().Where(character => !char.IsControl(character)));
        if (clean.Length > 0)
            Insert(clean);
    }

    private void Insert(string text)
    {
        var (from, to) = (Math.Min(_anchor, _caret), Math.Max(_anchor, _caret));
        var room = CharacterLimit > 0 ? Math.Max(0, CharacterLimit - (_value.Length - (to - from))) : int.MaxValue;
        if (text.Length > room)
            text = text[..CharacterStart(text, room)];

        Write(string.Concat(_value.AsSpan(0, from), text, _value.AsSpan(to)), from + text.Length);
    }

    private void Delete(int to)
    {
        if (_anchor == _caret)
            _anchor = to;

        Insert("");
    }

    private void Write(string value, int caret)
    {
        var isNew = value != _value;
        _value = value;
        _anchor = _caret = caret;
        Refresh();
        if (isNew)
            Changed?.Invoke(value);
    }

    private void MoveCaret(int place, bool isSelecting)
    {
        _caret = place;
        if (!isSelecting)
            _anchor = place;

        Refresh();
    }

    /// <summary>Returns the start of the character that holds the index. An emoji with its modifiers is one character.</summary>
    private static int CharacterStart(string text, int index)
    {
        for (var start = 0; ;)
        {
            var length = StringInfo.GetNextTextElementLength(text.AsSpan(start));
            if (length == 0 || start + length > index)
                return start;

            start += length;
        }
    }

    private int CharacterBefore() => CharacterStart(_value, _caret - 1);

    private int CharacterAfter() => _caret + StringInfo.GetNextTextElementLength(_value.AsSpan(_caret));

    private int WordBefore()
    {
        var place = _value.AsSpan(0, _caret).TrimEnd().LastIndexOf(' ');
        return place + 1;
    }

    private int WordAfter()
    {
        var place = _value.AsSpan(_caret).IndexOf(' ');
        return place < 0 ? _value.Length : _caret + place + 1;
    }

    private int GlyphAt(Vector2 pixel)
    {
        if (Label == null)
            return _value.Length;

        var x = Label.Rect.LocalPointAt(pixel).x;
        var place = 0;
        while (place < _value.Length)
        {
            var next = place + StringInfo.GetNextTextElementLength(_value, place);
            if ((Label.GlyphStart(place) + Label.GlyphStart(next)) * 0.5f >= x)
                break;

            place = next;
        }

        return place;
    }

    private void Refresh()
    {
        _blink = 0f;
        if (Placeholder != null)
            Placeholder.IsEnabled = _value.Length == 0;

        if (FocusFrame != null)
            FocusFrame.IsEnabled = IsFocused;

        if (Caret != null)
            Caret.IsEnabled = IsFocused;

        if (Selection != null)
            Selection.IsEnabled = IsFocused && _anchor != _caret;

        if (Label == null)
            return;

        Label.Value = _value;
        ScrollToCaret(Label);
        if (Caret != null)
            Caret.Rect.AnchoredPosition = new Vector2(CaretX(Label, _caret), Caret.Rect.AnchoredPosition.y);

        if (Selection == null)
            return;

        var (left, right) = (CaretX(Label, Math.Min(_anchor, _caret)), CaretX(Label, Math.Max(_anchor, _caret)));
        Selection.Rect.AnchoredPosition = new Vector2(left, Selection.Rect.AnchoredPosition.y);
        Selection.Rect.Width = right - left;
    }

    /// <summary>Returns a character's x from the label's left edge, where the caret and the selection are anchored.</summary>
    private static float CaretX(Text label, int place) => label.GlyphStart(place) - label.Rect.Rect.x;

    /// <summary>Scrolls a text that is longer than the field so that the caret stays visible.</summary>
    private void ScrollToCaret(Text label)
    {
        var shift = Math.Max(0f, CaretX(label, _caret) - label.Rect.Width);
        label.Rect.AnchoredPosition = _labelPosition - new Vector2(IsFocused ? shift : 0f, 0f);
    }
}
