using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Battle.Pools;
using Grimtread.Model.Rules;
using Vek.Core.Cleaning;
using Vek.Core.Collections;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Scheduling;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Simulation.Client;
using Vector4 = System.Numerics.Vector4;

namespace Grimtread.Client.Battle.Visibility;

/// <summary>Decides for every character view whether a hiding area conceals it from the other team.</summary>
public sealed class VisibilityController(ObjectFactory factory) : ILifecycleListener
{
    // A character's area is looked up again only after it has moved this far, squared.
    private const float MinPosDeltaSquared = 0.25f;

    private static readonly ValueName HeroPosition = "_HeroPosition";

    private readonly CleanableKeeper _cleanableKeeper = new();
    private readonly List<HidingArea> _hidingAreas = [];
    private readonly List<CharacterData> _charactersData = [];

    public void OnCreate()
    {
        _cleanableKeeper.Add(new EventObserver<CharacterBehaviourEvent>(OnCharacterBehaviour));
        _cleanableKeeper.Add(new EventObserver<CharacterShootingEvent>(OnShooting));
        _cleanableKeeper.Add(new EventObserver<CharacterDamageEvent>(OnDamage));
        _cleanableKeeper.Add(new EventObserver<HidingAreaEvent>(OnHidingArea));
    }

    public void OnStart() => _cleanableKeeper.Add(new TimingUpdate(Update, instantStart: true));

    public void OnDestroy()
    {
        _cleanableKeeper.Cleanup();
        _hidingAreas.Clear();
        _charactersData.Clear();
    }

    private void Update(int deltaMs)
    {
        foreach (var data in _charactersData)
        {
            var position = data.Character.Position2d;
            if (data.IsHero)
                ShaderValues.Global.SetVector(HeroPosition, new Vector4(position.x, 0, position.y, data.Character.ViewRadius));
            if (Vector2.SqrDistance(position, data.LastPosition) > MinPosDeltaSquared)
            {
                data.LastPosition = position;
                if (data.CurrentHidingArea?.Contains(position) != true)
                    data.MoveTo(FindArea(position));
            }

            Refresh(data);
        }
    }

    private void Refresh(CharacterData data)
    {
        var view = data.Character;
        var isVisible = IsVisible(data);
        if (data.IsHero && !isVisible && view.IsVisible && data.CurrentHidingArea!.HidingAreaType == HidingArea.Type.Forest)
            factory.SpawnForestVehicleEnterAudioEffect(view.Transform.Position);
        view.IsInHidingArea = data.CurrentHidingArea != null;
        view.IsVisible = isVisible;
    }

    private bool IsVisible(CharacterData data)
    {
        var view = data.Character;
        if (data.CurrentHidingArea is not { } area || data.IsForceVisible || view.IsBlinded || view.IsLeaping)
            return true;
        if (area.HidingAreaType == HidingArea.Type.Smoke)
            return false;

        foreach (var other in _charactersData)
        {
            if (other.CurrentHidingArea == area
                && other.Character.Character.TeamIndex != view.Character.TeamIndex
                && Vector2.SqrDistance(other.LastPosition, data.LastPosition) < other.ViewRadiusSquared)
                return true;
        }

        return false;
    }

    private HidingArea? FindArea(Vector2 position)
    {
        foreach (var area in _hidingAreas)
        {
            if (area.Contains(position))
                return area;
        }

        return null;
    }

    private CharacterData? FindData(StandardCharacterBehaviour? view)
    {
        foreach (var data in _charactersData)
        {
            if (data.Character == view)
                return data;
        }

        return null;
    }

    private void OnCharacterBehaviour(CharacterBehaviourEvent e)
    {
        if (FindData(e.Character) is { } known)
        {
            known.MoveTo(null);
            _charactersData.Remove(known);
        }

        if (e.Status != CharacterBehaviourEvent.ObjectStatus.Setted)
            return;

        var data = new CharacterData(e.Character);
        data.MoveTo(FindArea(data.LastPosition));
        _charactersData.Add(data);
    }

    private void OnHidingArea(HidingAreaEvent e)
    {
        var isEnabled = e.Status == HidingAreaEvent.StatusType.Enabled;
        if (isEnabled)
            _hidingAreas.AddIfNotExist(e.HidingArea);
        else
            _hidingAreas.Remove(e.HidingArea);

        foreach (var data in _charactersData)
        {
            if (data.CurrentHidingArea == (isEnabled ? null : e.HidingArea))
                data.MoveTo(FindArea(data.Character.Position2d));
        }

        foreach (var data in _charactersData)
            Refresh(data);
    }

    private void OnShooting(CharacterShootingEvent e)
    {
        if (e.Origin == CharacterShootingEvent.ShotOrigin.MyShoot)
            FindData(e.Character)?.Reveal();
    }

    private void OnDamage(CharacterDamageEvent e) =>
        FindData(CharacterObjectManager.Instance.GetCharacter(e.VictimCharacter.CharacterId))?.Reveal();

    private sealed class CharacterData(StandardCharacterBehaviour character)
    {
        private double _forceVisibleUntil = double.NegativeInfinity;

        public StandardCharacterBehaviour Character => character;

        public bool IsHero { get; } = character is { IsHeroOwner: true, CharacterType: StandardCharacterBehaviour.Type.Vehicle };

        public float ViewRadiusSquared { get; } = character.ViewRadius * character.ViewRadius;

        /// <summary>The position at which the character's hiding area was last looked up.</summary>
        public Vector2 LastPosition { get; set; } = character.Position2d;

        public HidingArea? CurrentHidingArea { get; private set; }

        public bool IsForceVisible => FrameTime.Elapsed < _forceVisibleUntil;

        public void MoveTo(HidingArea? area)
        {
            if (IsHero)
            {
                CurrentHidingArea?.SetTransparency(false);
                area?.SetTransparency(true);
            }

            CurrentHidingArea = area;
            _forceVisibleUntil = float.NegativeInfinity;
        }

        /// <summary>Reveals a character in a forest for a while. Smoke still hides it.</summary>
        public void Reveal()
        {
            if (CurrentHidingArea?.HidingAreaType != HidingArea.Type.Forest)
                return;

            _forceVisibleUntil = FrameTime.Elapsed + GameConfigStorage.ConfigModel.HidingArea.ForceVisibilityPeriod;
            character.IsVisible = true;
        }
    }
}
