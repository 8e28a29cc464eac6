/*
 * Builds a fixed number of copies of an effect in the constructor, and has Show move the next copy
 * into place and restart its particle systems, in rotation.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Particles;

namespace Grimtread.Client.Art.Effects;

/// <summary>One kind of short effect. A few objects take turns, so that showing one takes nothing from the heap.</summary>
public sealed class Effect
{
    private readonly SceneObject[] _turns;
    private readonly ParticleSystem[][] _systems;
    private int _next;

    public Effect(string name, int atOnce, Action<SceneObject> build)
    {
        _turns = new SceneObject[atOnce];
        _systems = new ParticleSystem[atOnce][];
        for (var i = 0; i < atOnce; i++)
        {
            _turns[i] = new SceneObject(name);
            build(_turns[i]);
            // Collected once, after build has run, so systems added to the object later are not
            // played by Show.
            _systems[i] = [.. _turns[i].AllInChildren<ParticleSystem>(includeInactive: true)];
        }
    }

    public void Show(Vector3 at, Quaternion rotation, float size = 1f)
    {
        var turn = _turns[_next];
        turn.Transform.SetPositionAndRotation(at, rotation);
        turn.Transform.LocalScale = Vector3.One * size;
        foreach (var system in _systems[_next])
            system.Play();

        // With 12 copies the index runs from 0 to 11 and returns to 0, so the copy shown longest
        // ago is reused, even if still visible.
        _next = (_next + 1) % _turns.Length;
    }
}
