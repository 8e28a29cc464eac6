using Vek.Engine.Routines;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial;

internal static class TutorialWindows
{
    /// <summary>Returns the window if it is open, otherwise null.</summary>
    public static T? FindOpen<T>() where T : Window => UIManager.Instance.IsWindowOpened<T>() ? UIManager.Instance.GetWindow<T>() : null;

    /// <summary>Returns the window if it has been created in this scene, otherwise null.</summary>
    public static T? Find<T>() where T : Window => UIManager.Instance.IsWindowSpawned<T>() ? UIManager.Instance.GetWindow<T>() : null;

    /// <summary>Waits until the window has been created.</summary>
    public static async Task<T> WaitFor<T>(CancellationToken cancellation) where T : Window
    {
        await Step.Until(UIManager.Instance.IsWindowSpawned<T>, cancellation);
        return UIManager.Instance.GetWindow<T>()!;
    }
}
