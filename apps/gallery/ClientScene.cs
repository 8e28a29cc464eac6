using Grimtread.Client.App;
using Grimtread.Client.App.Sandbox;
using Vek.Engine.Storage;

namespace Grimtread.Gallery;

/// <summary>A scene that runs on the real client's managers, with a made-up player whose files are deleted at the end.</summary>
public abstract class ClientScene : GalleryScene
{
    public override void Open(IReadOnlyList<string> arguments)
    {
        var home = Directory.CreateTempSubdirectory("grimtread-gallery-");
        AppDomain.CurrentDomain.ProcessExit += (_, _) => home.Delete(recursive: true);
        UserFolder.Root = home.FullName;
        ClientBootstrap.Initialize(new ClientOptions());
        SandboxProfile.Load();
        Enter(arguments);
    }

    /// <summary>Called when the client is ready. By default it loads the objects of <see cref="GalleryScene.Build"/>.</summary>
    protected virtual void Enter(IReadOnlyList<string> arguments) => base.Open(arguments);
}
