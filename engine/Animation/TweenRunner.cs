using Vek.Core.Logging;
using Vek.Engine.Hosting;

namespace Vek.Engine.Animation;

/// <summary>Advances all playing tweens once per frame.</summary>
internal static class TweenRunner
{
    private static readonly List<Tween> Playing = [];

    private static readonly Predicate<Tween> UnlistIfStopped = static tween =>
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

    /// <summary>Kills the tweens that write the same value as <paramref name="newer"/> and were started before it.</summary>
    public static void Replace(Tween newer)
    {
        if (newer.Written is not { } written)
            return;

        for (var i = 0; i < Playing.Count && Playing[i] != newer; i++) // listed as they were started; a sequence's parts are not listed
        {
            if (Playing[i].Written is { } other && other.Equals(written))
                Playing[i].Kill();
        }
    }

    public static void Run()
    {
        var count = Playing.Count; // tweens started by a callback advance from the next frame on
        for (var i = 0; i < count; i++)
            Do(Playing[i], static tween => tween.Prepare(FrameTime.Delta));

        for (var i = 0; i < count; i++)
            Do(Playing[i], static tween => tween.Advance(FrameTime.Delta));

        Playing.RemoveAll(UnlistIfStopped);
    }

    public static void Reset()
    {
        foreach (var tween in Playing)
            tween.Kill();

        Playing.RemoveAll(UnlistIfStopped);
    }

    private static void Do(Tween tween, Action<Tween> move)
    {
        if (!tween.IsPlaying)
            return;

        try
        {
            move(tween);
        }
        catch (Exception exception)
        {
            tween.Kill();
            Log.Error($"[Engine] A tween of {tween.Target} failed and was stopped: {exception}");
        }
    }
}
