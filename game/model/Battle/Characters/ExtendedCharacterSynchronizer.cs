using System.Collections;
using Vek.Core.Numbers;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;

namespace Grimtread.Model.Battle.Characters;

/// <summary>
/// Skips synchronization for the bots that this client controls, and can suspend it briefly, so that a local knock-back isn't pulled back
/// to the server's outdated position.
/// </summary>
public sealed class ExtendedCharacterSynchronizer(Character character, CharacterInfoParam? initialParam)
    : CharacterSynchronizer(character, initialParam)
{
    // The fraction of the duration in which the server's position is ignored; it is blended back in over the rest.
    private const float MutedPart = 0.75f;

    private readonly Stopwatch _disableStopwatch = new();
    private float _disableLerpFactor = 1;
    private TimingCoroutine? _disableCoroutine;

    public override float PosLerpFactor => base.PosLerpFactor * _disableLerpFactor;

    public override bool NeedSync => base.NeedSync && !(Character.Trust && IsMyBotVehicle);

    /// <param name="duration">How long to suspend synchronization, in seconds; 0 resumes it.</param>
    public void DisableSync(float duration)
    {
        _disableCoroutine?.Complete();
        _disableCoroutine = TimingManager.Instance.StartCoroutine(MuteSync(duration));
    }

    private IEnumerator MuteSync(float duration)
    {
        _disableStopwatch.Restart();
        for (var passed = 0f; passed < duration; passed = _disableStopwatch.ElapsedMilliseconds / 1000f)
        {
            _disableLerpFactor = VekMath.Clamp((passed / duration - MutedPart) / (1 - MutedPart), 0, 1);
            yield return null;
        }

        _disableLerpFactor = 1;
    }
}
