/*
 * Draws a control point from its replicated state and announces completed captures. Setting the
 * entity supplies the point, and until then OnUpdate does nothing. Each update settles the
 * player's side first and then eases the displayed progress, which the label, ring, colours,
 * announcements and particles read, so that order matters. Remembered team indexes and flags limit
 * repainting, messages and sounds to real changes.
 */
using Grimtread.Client.Battle.Cameras;
using Grimtread.Client.Battle.Modes;
using Grimtread.Client.Hud.Sectors;
using Grimtread.Client.Hud.Status;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Model;
using Grimtread.Model.Battle.ControlPoints;
using Vek.Core.Geometry;
using Vek.Core.Numbers;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Sound;
using Vek.Simulation.Entities;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.MapObjects.Sectors;

/// <summary>The view of a control point: its capture ring, its percentage, and the announcements when it is taken.</summary>
public sealed class ControlPointBehaviour : Component, IEntityBehaviour
{
    private const float Smoothing = 15;
    private const float SnapToFull = 0.98f;
    private const float MinVisibleProgress = 0.001f;

    private static readonly ValueName FillColor = "_FillColor";
    private static readonly ValueName BackgroundColor = "_BackgroundColor";
    private static readonly ValueName FillRatio = "_FillRatio";
    /// <summary>
    /// Built in advance, one text for each whole percentage, so that updating the label creates no
    /// strings. The index is the percentage.
    /// </summary>
    private static readonly string[] Percentages = [.. Enumerable.Range(0, 101).Select(percent => $"{percent}%")];

    // Each list holds the colour of the local player's team, then that of the other.
    public Color[] ColorParticles = [];
    public Color[] ColorsFont = [];
    public Color[] ColorsFill = [];
    public Color[] ColorsBackground = [];
    public Color ColorNeutralFont = Color.White;
    public Renderer RendererProgress = null!;
    public GroundLabel? LabelProgress;
    public List<ParticleSystem> ParticleSystems = [];
    public AudioSource AudioSource = null!;

    private ControlPointEventBehaviour? _eventBehaviour;
    private float _currentProgress;
    private float _lastRadius;
    private byte _heroTeamIndex;
    private byte _enemyTeamIndex;
    /// <summary>
    /// The team whose colours are shown; null forces a repaint in the next UpdateColors.
    /// </summary>
    private byte? _colorTeamIndex;
    /// <summary>
    /// The team whose capture was last heard; null until the first one, which therefore sounds for
    /// either side.
    /// </summary>
    private byte? _soundTeamIndex;
    private bool _isAllyCapturedMessageShow;
    private bool _isEnemyCapturedMessageShow;
    /// <summary>
    /// Starts as true so that the first update with a ring that is not full counts as a change and
    /// stops the particles.
    /// </summary>
    private bool _isFullCaptured = true;

    public ControlPoint Point { get; private set; } = null!;

    /// <summary>Receives the point when it is known.</summary>
    public ControlPointsRegistry Registry { get; internal set; } = null!;

    IEntity IEntityBehaviour.Entity
    {
        get => Point;
        set
        {
            // Registry must be assigned before the entity, because the point is registered with it
            // right here.
            Point = (ControlPoint)value;
            _eventBehaviour = new ControlPointEventBehaviour(Point);
            Registry.RegisterControlPoint(Point);
        }
    }

    /// <summary>True when the team owns the point and the ring is full.</summary>
    public bool HasBeenCaptured(byte team) => _currentProgress.IsApproximatelyEqual(1) && IsOwnedBy(team);

    public bool IsOwnedBy(byte team) => Point.OwnerTeamIndex == team;

    public bool IsNeutral() => IsOwnedBy(ControlPoint.Nobody);

    // Not on enabling: the point may be replicated before the hero's team is known.
    protected override void OnUpdate()
    {
        if (_eventBehaviour == null)
            return;

        // Also catches a later change of the player's team, which swaps the friendly and enemy
        // colours.
        if (_heroTeamIndex != LocalPlayer.Current.TeamIndex)
            FaceHeroTeam();
        // At 60 frames per second a quarter of the gap closes per frame: from 0 towards 1 it shows
        // 0.25 and then 0.4375.
        _currentProgress = MathOperations.Lerp(_currentProgress, Point.Progress, FrameTime.Delta * Smoothing);
        // Easing only creeps towards 1, while HasBeenCaptured needs the full value, so the end is
        // snapped. Both values must exceed 0.98; otherwise a ring that has begun to empty would be
        // pulled back to full.
        if (_currentProgress > SnapToFull && Point.Progress > SnapToFull)
            _currentProgress = 1;
        // The last radius starts at 0, so the first real radius also places the view.
        if (!Point.Radius.IsApproximatelyEqual(_lastRadius))
        {
            _lastRadius = Point.Radius;
            Transform.Position = Point.Position.ToVector3();
            Transform.LocalScale = Vector3.One * (2 * Point.Radius);
        }

        // The fraction is cut off, so 0.979 shows as 97%, and the snap above then leads straight
        // to 100%. The clamp keeps the index inside the table.
        LabelProgress?.Text.Value = Percentages[Math.Clamp((int)(_currentProgress * 100), 0, 100)];
        RendererProgress.Material!.SetFloat(FillRatio, _currentProgress);
        UpdateColors();
        AnnounceCapture();
        _eventBehaviour.Update();
        UpdateParticles();
    }

    private void FaceHeroTeam()
    {
        _heroTeamIndex = LocalPlayer.Current.TeamIndex;
        // The teams are numbered 1 and 2, so the enemy of 1 is 2 and that of 2 is 1.
        _enemyTeamIndex = (byte)(_heroTeamIndex == 1 ? 2 : 1);
        // The owner may be unchanged while its meaning has switched between friend and enemy, so
        // the colours have to be picked again.
        _colorTeamIndex = null;
        Transform.Rotation = Quaternion.Euler(0, CameraBehaviour.IsFlipNeeded() ? 180 : 0, 0);
    }

    private void UpdateColors()
    {
        // A neutral point shows the capturing team's colour as soon as there is visible progress:
        // at 0.4 with the enemy capturing, the ring has the enemy's colour. In other cases the
        // owner decides, and a neutral point without progress is white by default.
        var team = IsNeutral() && _currentProgress > MinVisibleProgress ? Point.CapturingTeamIndex : Point.OwnerTeamIndex;
        if (team == _colorTeamIndex)
            return;

        _colorTeamIndex = team;
        RendererProgress.Material!.SetColor(FillColor, Pick(ColorsFill));
        RendererProgress.Material.SetColor(BackgroundColor, Pick(ColorsBackground));
        LabelProgress?.Text.Color = Pick(ColorsFont);
        foreach (var particles in ParticleSystems)
            particles.Material!.Color = Pick(ColorParticles);

        // Each list needs both entries, since index 0 or 1 is read as soon as a team is shown. The
        // neutral colour serves the ring, label and particles alike.
        Color Pick(Color[] colors) => team == ControlPoint.Nobody ? ColorNeutralFont : colors[team == _heroTeamIndex ? 0 : 1];
    }

    private void AnnounceCapture()
    {
        // Makes the messages available again. The enemy's is released while the player's team owns
        // the point, the ally's whenever it does not, which includes a neutral point.
        if (IsOwnedBy(_heroTeamIndex))
            _isEnemyCapturedMessageShow = false;
        else
            _isAllyCapturedMessageShow = false;

        // Runs in each update while the ring is full, so a message held back by an open window is
        // tried again. The sound does not wait for it.
        if (HasBeenCaptured(_heroTeamIndex))
        {
            if (TryBeginMessage(ref _isAllyCapturedMessageShow))
                BattleMessageWindow.ShowAllyCaptured(FormatMessage("[ui_global_info_message_ally_captured_control_point]"));
            PlayCaptureSound(Sounds.Clips.ControlPointCaptured);
        }
        else if (HasBeenCaptured(_enemyTeamIndex))
        {
            if (TryBeginMessage(ref _isEnemyCapturedMessageShow))
                BattleMessageWindow.ShowEnemyCaptured(FormatMessage("[ui_global_info_message_enemy_captured_control_point]"));
            PlayCaptureSound(Sounds.Clips.ControlPointLost);
        }
    }

    // The message waits until no window is open.
    private bool TryBeginMessage(ref bool isShown)
    {
        if (isShown || UIManager.Instance.StackCount > 0)
            return false;

        isShown = true;
        // Launched together with the message, so the effect is held back by open windows too and
        // comes once per message.
        new ControlSectorsCaptureEffectEvent(Object, Point.SectorId, Point.OwnerTeamIndex).Launch();
        return true;
    }

    private string FormatMessage(string key)
    {
        // A player with a flipped camera gets the name of the flipped sector. A display id of 1
        // looks up [point_01_name], and that name is then put into the message.
        var displayId = CameraBehaviour.IsFlipNeeded() ? ControlPointFlipper.Flip(Point.SectorId) : Point.SectorId;
        return Localization.Get(key, Localization.Get($"[point_0{displayId}_name]"));
    }

    // Once per capture: the sound plays again only after the other side has completed one.
    private void PlayCaptureSound(AudioClipInfo? clip)
    {
        // The callers come here in each update of a full ring, so the clip would restart every
        // frame without this check.
        if (_soundTeamIndex == Point.OwnerTeamIndex)
            return;

        _soundTeamIndex = Point.OwnerTeamIndex;
        AudioSource.Play(clip);
    }

    private void UpdateParticles()
    {
        // Play and Stop are called only when the ring crosses this mark, not in each frame.
        var isFull = _currentProgress > 0.99f;
        if (isFull == _isFullCaptured)
            return;

        _isFullCaptured = isFull;
        foreach (var particles in ParticleSystems)
        {
            if (isFull)
                particles.Play();
            else
                particles.Stop();
        }
    }
}
