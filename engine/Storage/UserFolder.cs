using System.Reflection;

namespace Vek.Engine.Storage;

/// <summary>The folders for the user's data.</summary>
public static class UserFolder
{
    private static string? _root;

    /// <summary>The program's data folder. A test, or a second player on one machine, sets another before anything is read.</summary>
    public static string Root
    {
        get => _root ??= Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            Assembly.GetEntryAssembly()?.GetName().Name ?? "vek");
        set
        {
            _root = Path.GetFullPath(value);
            StoredSettings.Invalidate();
        }
    }

    /// <summary>The persistent data folder: files that the game writes and may clear. Stored settings lie outside of it.</summary>
    public static string Files => Directory.CreateDirectory(Path.Combine(Root, "files")).FullName;
}
