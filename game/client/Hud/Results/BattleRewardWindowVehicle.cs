using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Results;

/// <summary>The vehicle card of the reward window: a live view of the vehicle, its level and its experience bar.</summary>
public sealed class BattleRewardWindowVehicle : Component
{
    private const float SegmentSeconds = 0.8f;

    public required RawImage ImageVehicle;
    public required Transform Info;
    public required Text LabelTitle;
    public required Text LabelType;
    public required Text LabelLevel;
    public required RewardProgressBar Progress;
    public required BattleRewardWindowParticles Particles;
    public required BattleRewardWindowTalent Talent;

    private BattleRewardVehicleRender? _render;
    private VehicleLevelModule _before = null!;
    private VehicleLevelModule _after = null!;

    public void Setup(VehicleConfig.Identifier vehicle, byte skinIndex, int expAdd, int expBonus)
    {
        (_before, _after) = (VehicleLevelModule.ForHero(vehicle, 0), VehicleLevelModule.ForHero(vehicle, expAdd + expBonus));
        _render?.Object.Destroy();
        _render = BattleRewardVehicleRender.Create(vehicle, skinIndex);
        ImageVehicle.Texture = _render.Texture;
        LabelTitle.Value = Localization.OfVehicle(vehicle, "title");
        LabelType.Value = Localization.OfVehicle(vehicle, "type");
        Talent.Setup(_after.TalentsTotal - _before.TalentsTotal);
        ShowLevel(_before);
        ImageVehicle.Rect.LocalScale = Info.LocalScale = Vector3.Zero;
    }

    public Task Show(CancellationToken cancellation)
    {
        ImageVehicle.Rect.ScaleIn(0.5f).Alongside(cancellation);
        return Info.ScaleIn(0.5f).Finished(cancellation);
    }

    /// <summary>Fills the bar. However many levels were gained, one level-up is animated.</summary>
    public async Task Commit(CancellationToken cancellation)
    {
        await Particles.Launch(cancellation);
        if (_before.IsMax)
            return;

        Sounds.Play(Sounds.Clips.TrophyAdd);
        var start = _before.ExpMin;
        if (_after.Level != _before.Level)
        {
            await Progress.Fill(start, _before.ExpMax, _before.ExpMax, SegmentSeconds, cancellation);
            Progress.Show(start = 0, _after.ExpMax);
            LabelLevel.Value = HudText.Number(_after.Level);
            await Talent.AnimateNewLevel();
            cancellation.ThrowIfCancellationRequested();
        }

        await Progress.Fill(start, Math.Min(_after.ExpMin, _after.ExpMax), _after.ExpMax, SegmentSeconds, cancellation);
        ShowLevel(_after);
    }

    public void Skip()
    {
        Particles.Hide();
        ImageVehicle.Rect.LocalScale = Info.LocalScale = Vector3.One;
        if (_before.IsMax)
            return;

        ShowLevel(_after);
        if (_after.Level != _before.Level)
            Talent.AnimateNewLevel().Forget();
    }

    protected override void OnDestroyed() => _render?.Object.Destroy();

    private void ShowLevel(VehicleLevelModule level)
    {
        LabelLevel.Value = HudText.Number(level.Level);
        Progress.Show(level.ExpMin, level.ExpMax);
        if (level.IsMax)
            (Progress.Label.Value, Progress.Bar.Value) = ("max", 1f);
    }
}
