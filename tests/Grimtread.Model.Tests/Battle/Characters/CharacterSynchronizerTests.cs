using Grimtread.Model.Battle.Characters;
using Vek.Simulation.Characters;
using Vek.Testing;

namespace Grimtread.Model.Tests.Battle.Characters;

public sealed class CharacterSynchronizerTests : IDisposable
{
    private readonly SteppedScheduler _scheduler = new();
    private readonly ExtendedCharacterSynchronizer _synchronizer = new(new Character(new CharacterConfig()), initialParam: null);

    public void Dispose() => _scheduler.Dispose();

    [Fact]
    public void Sync_pauses_after_a_knockback_and_resumes_gradually()
    {
        _synchronizer.DisableSync(2);

        Assert.Equal([0, 0, 0, 15, 30, 30], PullAfter(0, 500, 999, 251, 250, 500));

        _synchronizer.DisableSync(2);
        PullAfter(0, 1900);
        _synchronizer.DisableSync(2); // a second kick
        Assert.Equal([0, 0, 30, 30], PullAfter(0, 1000, 1000, 0));

        _synchronizer.DisableSync(0);
        Assert.Equal([30], PullAfter(0));
    }

    /// <summary>Returns the strength of the server correction after each of the pauses, given in milliseconds.</summary>
    private float[] PullAfter(params int[] pauses) => [.. pauses.Select(pause =>
    {
        _scheduler.Advance(pause);
        return _synchronizer.PosLerpFactor;
    })];
}
