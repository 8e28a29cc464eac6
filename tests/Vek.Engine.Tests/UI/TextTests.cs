using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Input;
using Vek.Engine.UI;
using Vek.Engine.UI.Rendering;
using Vek.Testing;

namespace Vek.Engine.Tests.UI;

public sealed class TextTests : UIFixture
{
    [Fact]
    public void A_text_is_as_wide_as_its_glyphs_at_every_resolution()
    {
        var text = Text("BATTLE", 1000f);
        var width = text.TextSize.x;
        Assert.InRange(width, 100f, 130f); // 32 units high

        text.FontSize = 64f;
        Assert.Equal(width * 2f, text.TextSize.x, 1);

        DeviceInfo.ScreenWidth = 1280;
        Host.Step();
        Assert.Equal(width * 2f, text.TextSize.x, 1);
    }

    [Fact]
    public void Kerning_moves_glyph_pairs_closer() =>
        Assert.True(Text("AVAVAV", 1000f).TextSize.x < Text("AAAVVV", 1000f).TextSize.x - 1f);

    [Theory]
    [InlineData("one two three", 1, 1)]
    [InlineData("one<br>two<br>three", 3, 1)]
    [InlineData("one\ntwo\r\n\nthree", 4, 1)]
    [InlineData("<color=#FF0000>one</color> <size=100%>two</size> <u>three</u>", 1, 1)]
    [InlineData("<size=200%>one two three</size>", 1, 2)]
    [InlineData("<size=64>one two three", 1, 2)]
    public void Tags_style_a_text_without_taking_space(string value, int lines, int size)
    {
        var text = Text(value, 1000f);
        var plain = Text("one two three", 1000f);

        Assert.Equal(plain.TextSize.y * lines * size, text.TextSize.y, 1);
        if (lines == 1)
            Assert.Equal(plain.TextSize.x * size, text.TextSize.x, 1);
    }

    [Theory]
    [InlineData("<b>unknown</b>")]
    [InlineData("a < b > c")]
    [InlineData("<color=nocolour>x")]
    [InlineData("<size=-5>x")]
    [InlineData("<")]
    public void Invalid_tags_are_shown_literally(string value)
    {
        var tagged = Text(value, 1000f);
        var plain = Text(value, 1000f);
        plain.HasTags = false;

        Assert.Equal(plain.TextSize.x, tagged.TextSize.x, 2);
    }

    [Fact]
    public void Player_text_is_not_parsed_for_tags()
    {
        var text = Text("<size=500%>LOOK", 1000f);
        text.HasTags = false;

        Assert.Equal(Text("look", 1000f).TextSize.y, text.TextSize.y, 2);
    }

    [Fact]
    public void Long_texts_break_between_words_and_long_words_anywhere()
    {
        var text = Text("the quick brown fox", 200f);
        text.IsWrapped = true;
        var line = Text("x", 1000f).TextSize.y;
        Assert.Equal(line * 2f, text.TextSize.y, 1);
        Assert.InRange(text.TextSize.x, 100f, 200f);

        text.Value = new string('W', 20);
        Assert.InRange(text.TextSize.x, 150f, 200f);
        Assert.InRange(text.TextSize.y, line * 3f, line * 5f);

        text.Rect.Width = 1f; // nothing fits, and nothing hangs
        Assert.Equal(line * 20f, text.TextSize.y, 0);
    }

    [Fact]
    public void Centred_lines_get_similar_lengths_without_breaking_a_word()
    {
        var unwrapped = Text("one two three four five six", 1000f).TextSize;
        var text = Text("one two three four five six", unwrapped.x * 0.95f);
        (text.IsWrapped, text.Alignment) = (true, Alignment.Center);
        Assert.Equal(unwrapped.y * 2f, text.TextSize.y, 1);
        Assert.InRange(text.TextSize.x / unwrapped.x, 0.45f, 0.7f);

        text.Value = "Donaudampfschifffahrt ahoi ho";
        Assert.Equal(Text("Donaudampfschifffahrt", 1000f).TextSize.x, text.TextSize.x, 1);
    }

    [Fact]
    public void A_text_that_may_shrink_does_so_before_it_splits_a_word()
    {
        var unwrapped = Text("Panzerung", 1000f).TextSize;
        var text = Text("Panzerung", unwrapped.x * 0.9f);
        (text.IsWrapped, text.MinFontSize) = (true, 16f);
        Assert.InRange(text.TextSize.y, 0f, unwrapped.y);
    }

    [Fact]
    public void A_long_translation_shrinks_into_its_button()
    {
        var text = Text("Kampfeinstellungen", 200f);
        text.MinFontSize = 10f;

        Assert.InRange(text.TextSize.x, 180f, 200f);
    }

    [Fact]
    public void A_player_writes_a_name_with_keyboard_and_clipboard()
    {
        var field = UIFactory.InputField(Canvas.Rect, "Your name");
        var (reported, sent) = (new List<string>(), new List<string>());
        field.Changed += reported.Add;
        field.Submitted += sent.Add;
        field.CharacterLimit = 8;
        Tap(960f, 540f);
        Assert.True(field.IsFocused);

        Keyboard.Type("Iron");
        Host.Step();
        Strike(Key.Left);
        Keyboard.Type("x");
        Host.Step();
        Strike(Key.Backspace);
        Strike(Key.End);
        Clipboard.Text = "lark the\tGreat";
        Keyboard.Press(Key.LeftControl);
        Strike(Key.V);
        Strike(Key.Enter);

        Assert.Equal("Ironlark", field.Value);
        Assert.Equal(["Iron", "Iroxn", "Iron", "Ironlark"], reported);
        Assert.Equal(["Ironlark"], sent);

        Strike(Key.A);
        Clipboard.Text = "\n";
        Strike(Key.V);
        Assert.Equal("Ironlark", field.Value);

        Keyboard.Press(Key.A); // control is still held: all is selected, and replaced by what comes next
        Keyboard.Release(Key.LeftControl); // in the same, slow frame
        Host.Step();
        Keyboard.Type("Rook");
        Host.Step();
        Assert.Equal("Rook", field.Value);

        Tap(10f, 10f);
        Keyboard.Type("!");
        Host.Step();
        Assert.Equal(("Rook", false), (field.Value, field.IsFocused));
    }

    [Fact]
    public void Characters_and_keys_count_in_their_order_however_many_a_slow_frame_holds()
    {
        var field = UIFactory.InputField(Canvas.Rect, "Your name");
        var sent = new List<string>();
        field.Submitted += sent.Add;
        field.Focus();

        Keyboard.Type("Roc");
        Keyboard.Press(Key.Backspace);
        Keyboard.Type("ok");
        Keyboard.Press(Key.Enter);
        Keyboard.Type("s");
        Host.Step();

        Assert.Equal("Rooks", field.Value);
        Assert.Equal(["Rook"], sent);
    }

    [Fact]
    public void An_emoji_is_one_character_for_the_caret_and_for_the_limit()
    {
        const string family = "\U0001F468\u200D\U0001F469\u200D\U0001F467";
        var field = UIFactory.InputField(Canvas.Rect, "Your name");
        field.CharacterLimit = 12;
        field.Value = $"a{family}b";
        field.Focus();
        Strike(Key.Left);
        Strike(Key.Left);
        Keyboard.Type("c");
        Host.Step();
        Assert.Equal($"ac{family}b", field.Value);

        Strike(Key.Delete);
        Strike(Key.End);
        Keyboard.Type("d" + family + family);
        Host.Step();
        Assert.Equal("acbd" + family, field.Value);
    }

    [Fact]
    public void Characters_that_the_font_lacks_come_from_the_system_in_their_own_direction()
    {
        var layout = new TextLayout();
        var style = new TextStyle(Font.Medium, 32f, 1f, HasTags: false, IsUpperCase: false, []);

        layout.Arrange("Ace של\u200Fום\u200F", style, float.PositiveInfinity);

        // On a system without a Hebrew font, the word is a row of boxes.
        var hasHebrew = Font.Medium.FallbackFor('ש') != null;
        Assert.All(layout.Glyphs.ToArray(), glyph => Assert.Equal(glyph.Source < 4 || hasHebrew, glyph.Glyph != 0));
        // The mark inside the word belongs to the glyph after it.
        int[] order = hasHebrew ? [0, 1, 2, 3, 8, 6, 5, 4] : [0, 1, 2, 3, 4, 5, 7, 8];
        Assert.Equal(order, layout.Glyphs.ToArray().Select(glyph => glyph.Source));
    }

    [Fact]
    public void A_key_that_was_held_before_the_focus_types_nothing()
    {
        var field = UIFactory.InputField(Canvas.Rect, "Your name");
        Keyboard.Press(Key.W);
        Host.Step();
        field.Focus();
        Keyboard.Press(Key.W); // an auto-repeat
        Keyboard.Type("w");
        Host.Step();
        Assert.Equal("", field.Value);

        Keyboard.Press(Key.A);
        Keyboard.Type("a");
        Host.Step();
        Assert.Equal("a", field.Value);
    }

    [Fact]
    public void A_missing_font_and_missing_art_are_reported_once_without_a_crash()
    {
        using var log = new LogCapture();
        var text = Text("still here", 1000f);
        text.Font = Font.Load("Roboto-Imaginary");
        Font.Load("Roboto-Imaginary");
        var image = UIFactory.Art(Canvas.Rect, "no-such-art");
        UIFactory.Art(Canvas.Rect, "no-such-art");
        Host.Step();

        Assert.True(image.Sprite!.Size.x > 0f && text.TextSize.y > 0f);
        Assert.Collection(
            log.Errors,
            line => Assert.Contains("Roboto-Imaginary", line),
            line => Assert.Contains("no-such-art", line));
    }

    private void Strike(Key key)
    {
        Keyboard.Press(key);
        Keyboard.Release(key);
        Host.Step(2);
    }

    private Text Text(string value, float width)
    {
        var text = UIFactory.Label(Canvas.Rect, value, 32f);
        text.Rect.Size = new Vector2(width, 200f);
        return text;
    }
}
