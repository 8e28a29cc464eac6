using Grimtread.Model.Battle.Characters;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Tests.Battle.Characters;

public sealed class CharacterSynchronizerTests : IUpdatesProvider, IDisposable
{
    private readonly FakeTimeProvider _time = new();
    private readonly ExtendedCharacterSynchronizer _synchronizer = new(new Character(new CharacterConfig()), initialParam: null);

    public CharacterSynchronizerTests()
    {
        Clock.Replace(_time);
        GlobalContext.Instance.Reset();
        TimingManager.RegisterProvider(this);
        GlobalContext.Instance.Add<TimingManager>();
    }

    public event Timing.Handler? OnUpdate;

    public event Timing.Handler? OnFixedUpdate;

    public event Timing.Handler? OnLateUpdate;

    public event Action? OnExit;

    public int FixedUpdateInterval => 20;

    public void Dispose()
    {
        OnExit?.Invoke();
        GlobalContext.Instance.Reset();
        Clock.Reset();
    }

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
        _time.Advance(TimeSpan.FromMilliseconds(pause));
        OnFixedUpdate?.Invoke(FixedUpdateInterval);
        OnUpdate?.Invoke(pause);
        OnLateUpdate?.Invoke(pause);
        return _synchronizer.PosLerpFactor;
    })];
}
