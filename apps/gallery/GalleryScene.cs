using Vek.Engine.Scenes;

namespace Grimtread.Gallery;

/// <summary>A scene that shows one screen, model or effect in isolation. The gallery finds all subclasses by reflection.</summary>
public abstract class GalleryScene
{
    /// <summary>The scene's name on the command line.</summary>
    public abstract string Name { get; }

    /// <summary>A one-line description for the list of scenes.</summary>
    public abstract string Summary { get; }

    /// <summary>The default time of a <c>--screenshot</c>, in seconds. Read after <see cref="Open"/>.</summary>
    public virtual float ScreenshotSeconds => 2f;

    /// <summary>Creates the scene's objects.</summary>
    public abstract void Build();

    /// <summary>Loads the scene.</summary>
    /// <param name="arguments">The words of the command line between the scene's name and the first option.</param>
    public virtual void Open(IReadOnlyList<string> arguments)
    {
        EngineScenes.Register(Name, Build);
        EngineScenes.Load(Name);
    }
}
