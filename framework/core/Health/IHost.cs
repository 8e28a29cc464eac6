namespace Vek.Core.Health;

/// <summary>Operating system access for <see cref="SystemHealth"/>.</summary>
internal interface IHost
{
    string ReadFile(string path);

    /// <summary>Lists the paths of a directory's entries, unsorted.</summary>
    IEnumerable<string> List(string folder);

    /// <summary>Returns the size of the file system that is mounted at this folder, and what is free of it, in bytes.</summary>
    (long Size, long Free) ReadSpace(string folder);
}

internal sealed class LinuxHost : IHost
{
    public string ReadFile(string path) => File.ReadAllText(path);

    public IEnumerable<string> List(string folder) => Directory.EnumerateFileSystemEntries(folder);

    public (long Size, long Free) ReadSpace(string folder)
    {
        var drive = new DriveInfo(folder);
        return (drive.TotalSize, drive.TotalFreeSpace);
    }
}
