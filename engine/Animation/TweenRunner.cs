using Vek.Core.Logging;
using Vek.Engine.Hosting;

namespace Vek.Engine.Animation;

/// <summary>Moves all playing tweens once a frame.</summary>
internal static class TweenRunner
{
    private static readonly List<Tween> Playing = [];

    private static readonly Predicate<Tween> Leave = static tween =>
    {
        tween.IsListed = tween.IsPlaying;
        return !tween.IsPlaying;
    };

    public static void Add(Tween tween)
    {
        if (!tween.IsListed)
            Playing.Add(tween);

        tween.IsListed = true;
    }

    public static void Kill(object target)
    {
        for (var i = 0; i < Playing.Count; i++)
        {
            if (ReferenceEquals(Playing[i].Target, target))
                Playing[i].Kill();
        }
    }

    /// <summary>Ends the tweens whose value the new one takes over.</summary>
    public static void Replace(Tween newer)
    {
        if (newer.Written is not { } written)
            return;

        for (var i = 0; i < Playing.Count; i++)
        {
            if (Playing[i] != newer && Playing[i].Written is { } other && other.Equals(written))
                Playing[i].Kill();
        }
    }

    public static void Run()
    {
        var count = Playing.Count; // what a listener starts moves from the next frame on
        for (var i = 0; i < count; i++)
            Do(Playing[i], static tween => tween.Prepare(FrameTime.Delta));

        for (var i = 0; i < count; i++)
            Do(Playing[i], static tween => tween.Advance(FrameTime.Delta));

        Playing.RemoveAll(Leave);
    }

    public static void Reset()
    {
        foreach (var tween in Playing)
            tween.Kill();

        Playing.RemoveAll(Leave);
    }

    private static void Do(Tween tween, Action<Tween> move)
    {
        if (!tween.IsPlaying)
            return;

        try
        {
            move(tween);
        }
        catch (Exception failure)
        {
            tween.Kill();
            Log.Error($"[Engine] A tween of {tween.Target} failed and ends: {failure}");
        }
    }
}
