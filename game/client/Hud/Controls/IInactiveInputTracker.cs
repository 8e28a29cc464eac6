namespace Grimtread.Client.Hud.Controls;

public interface IInactiveInputTracker
{
    /// <summary>Reports that the player has made an input.</summary>
    void UpdateInput();
}
