using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Localization;

namespace Grimtread.Client.Unplaced.Missions;

/// <summary>A container of tabs, of which one is active.</summary>
public interface ITabRoot
{
    void SetActiveTab(WindowTab tab);
}

/// <summary>A page of a window, with the button that brings it to the front.</summary>
public abstract class WindowTab : Component
{
    public required Button TabButton { get; init; }

    public ITabRoot? TabRoot { get; private set; }

    public virtual void Configurate(ITabRoot root)
    {
        TabRoot = root;
        TabButton.Clicked += OnTabButtonPress;
    }

    public void OnTabButtonPress() => TabRoot?.SetActiveTab(this);

    public string GetButtonLocalizationKey() => UIFactory.Caption(TabButton).Get<TranslatableText>()?.GetKey() ?? "";

    public virtual void ChangeActive(bool isActive)
    {
        Object.SetActive(isActive);
        TabButton.Get<Image>()!.Sprite = Sprite.Load(isActive ? "plate-blue" : "button");
        UIFactory.Caption(TabButton).Color = isActive ? Theme.TextOnBright : Theme.TextStrong;
        if (isActive)
            UpdateTab();
    }

    public abstract void UpdateTab();
}
