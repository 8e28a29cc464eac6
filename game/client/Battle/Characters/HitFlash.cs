using Vek.Core.Scheduling;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;

namespace Grimtread.Client.Battle.Characters;

/// <summary>Makes materials swell and glow for a moment when their character is hit.</summary>
/// <param name="keyword">The shader keyword that is on during the flash.</param>
/// <param name="jumpAmplitude">The swelling at the peak, in scene units.</param>
public sealed class HitFlash(IReadOnlyList<Material> materials, ValueName keyword, float jumpAmplitude) : IDisposable
{
    private const float RampSeconds = 0.1f;
    private const float PeakBrightness = 2.5f;

    private static readonly ValueName JumpAmplitude = "_JumpAmplitude";
    private static readonly ValueName TintModifier = "_TintModifier";
    private static readonly ValueName TintColor = "_TintColor";
    private static readonly Color PeakTint = new(0.9333333f, 0.3866674f, 0f);

    private TimingToggle? _toggle;

    /// <summary>Starts the flash. One that is still rising continues; a fading one jumps back to its peak.</summary>
    public void Play()
    {
        _toggle ??= new TimingToggle(Apply, RampSeconds * ClientConfig.VehicleAnimation.HitJumpTime)
        {
            OnStartSwitchOn = _ => SetKeyword(true),
            OnCompleteSwitchOn = static toggle => toggle.SwitchOff(instantly: false),
            OnCompleteSwitchOff = _ => SetKeyword(false),
        };
        _toggle.SwitchOn(instantly: false);
    }

    public void Dispose() => _toggle?.Dispose();

    private void SetKeyword(bool isOn)
    {
        for (var i = 0; i < materials.Count; i++)
            materials[i].SetKeyword(keyword, isOn);
    }

    private void Apply(TimingToggle toggle)
    {
        var state = toggle.State;
        for (var i = 0; i < materials.Count; i++)
        {
            materials[i].SetFloat(JumpAmplitude, state * jumpAmplitude * ClientConfig.VehicleAnimation.HitJumpAmplitude);
            materials[i].SetFloat(TintModifier, 1 + ClientConfig.VehicleAnimation.HitTint * PeakBrightness * state);
            materials[i].SetColor(TintColor, Color.Lerp(Color.White, PeakTint, state));
        }
    }
}
