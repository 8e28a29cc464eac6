using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>Draws the button on the same object as unavailable while it stays clickable.</summary>
public sealed class ButtonInactiveWidget : Component
{
    private Image? _targetImage;
    private Sprite? _defaultSprite;
    private Color _defaultTextColor;

    public required Sprite InactiveSprite { get; init; }

    public Text? ButtonText { get; init; }

    public Color InactiveTextColor { get; init; } = Theme.TextQuiet;

    public bool IsActive { get; private set; } = true;

    public Button Button => Get<Button>()!;

    /// <summary>Stores the button's current appearance as that of its active state.</summary>
    public void Configurate()
    {
        _targetImage = Button.TargetImage ?? Get<Image>();
        _defaultSprite = _targetImage?.Sprite;
        _defaultTextColor = ButtonText?.Color ?? Color.White;
    }

    public void SetInactive(bool isInactive)
    {
        IsActive = !isInactive;
        if (_targetImage == null)
            Configurate();
        _targetImage?.Sprite = isInactive ? InactiveSprite : _defaultSprite;
        ButtonText?.Color = isInactive ? InactiveTextColor : _defaultTextColor;
    }
}
