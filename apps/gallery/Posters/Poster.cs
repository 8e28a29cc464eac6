using Grimtread.Client.Art.Hangar;
using Vek.Engine.Drawing;

namespace Grimtread.Gallery.Posters;

/// <summary>The sky, light, ground and actors of one piece of key art. The camera looks along +z at the origin.</summary>
internal sealed record Poster(Skyline Sky, Color Sunlight, Color Skylight, Color Soil, Color Grass, Action<PosterSet> Stage);
