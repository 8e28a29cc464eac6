using Vek.Engine.Scenes;

namespace Grimtread.Gallery;

/// <summary>
/// A scene in which one part of the engine can be looked at alone. The program finds every class that derives from this one.
/// </summary>
public abstract class GalleryScene
{
    /// <summary>The word on the command line that opens it.</summary>
    public abstract string Name { get; }

    /// <summary>What there is to see, in one line.</summary>
    public abstract string Summary { get; }

    /// <summary>When the picture for <c>--screenshot</c> is taken: the moment that shows most.</summary>
    public virtual float ScreenshotSeconds => 2f;

    /// <summary>Puts the objects there.</summary>
    public abstract void Build();

    /// <summary>Loads the scene.</summary>
    /// <param name="arguments">The words of the command line between the scene's name and the first option.</param>
    public virtual void Open(IReadOnlyList<string> arguments)
    {
        EngineScenes.Register(Name, Build);
        EngineScenes.Load(Name);
    }
}
