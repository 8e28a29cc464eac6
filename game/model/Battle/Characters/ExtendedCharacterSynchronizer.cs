using System.Collections;
using Vek.Core.Numbers;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;

namespace Grimtread.Model.Battle.Characters;

/// <summary>
/// Leaves the bots that this client plays to the client, and can let go of a character for a while, so that a kick is seen as it happens
/// here and not pulled back to what the server still believes.
/// </summary>
public sealed class ExtendedCharacterSynchronizer(Character character, CharacterInfoParam? initialParam)
    : CharacterSynchronizer(character, initialParam)
{
    // The part of the time for which the server is not heard at all; over the rest it comes back little by little.
    private const float MutedPart = 0.75f;

    private readonly Stopwatch _disableStopwatch = new();
    private float _disableLerpFactor = 1;
    private TimingCoroutine? _disableCoroutine;

    public override float PosLerpFactor => base.PosLerpFactor * _disableLerpFactor;

    public override bool NeedSync => base.NeedSync && !(Character.Trust && IsMyBotVehicle);

    /// <param name="duration">Seconds.</param>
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
