using Vek.Engine.Storage;

namespace Vek.Toolkit.Tests.Device;

/// <summary>Replaces the user folder with an empty temporary one until disposed.</summary>
internal sealed class UserFolderFixture : IDisposable
{
    private readonly string _usual = UserFolder.Root;
    private readonly string _fresh = Directory.CreateTempSubdirectory("toolkit-user-").FullName;

    public UserFolderFixture() => UserFolder.Root = _fresh;

    public void Dispose()
    {
        UserFolder.Root = _usual;
        Directory.Delete(_fresh, recursive: true);
    }
}
