/*
 * Runs a battle's death area as a control driven through Init and Update. Init picks the stage
 * list for the game mode and attaches the handlers; from then on the battle events switch the
 * control on and off, and the character events maintain the list of tracked characters. While
 * active, an update first sets the radius and then checks the tracked characters against that new
 * radius. GetGameMode reads BattleInfoSystem, so that system must be filled in before Init runs.
 */
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Characters;
using Vek.Simulation.Entities;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.DeathAreas;

/// <summary>
/// Shrinks the safe zone stage by stage. Characters outside lose a fraction of their maximum health after each full period there.
/// </summary>
public sealed class DeathAreaControl : IEntityControl
{
    private readonly float _damagePeriod = GameConfigStorage.ConfigModel.BattleRoyal.DeathAreaDamagePeriod;
    private readonly float _damagePercent = GameConfigStorage.ConfigModel.BattleRoyal.DeathAreaDamagePercent;
    private readonly float _tutorialDamageHeroGain = GameConfigStorage.ConfigModel.BattleRoyalTutorial.DeathAreaDamageHeroGain;
    private readonly List<CharacterDamageInfo> _characters = [];
    private List<GameConfigModel.DeathAreaMovingTiming> _stages = [];
    private GameWorld _gameWorld = null!;
    private DeathArea _deathArea = null!;
    private bool _isTutorial;
    private bool _isActive;
    private int _stage;
    private float _stageTime;

    public void Init(GameWorld gameWorld, IEntity entity)
    {
        _gameWorld = gameWorld;
        _deathArea = (DeathArea)entity;
        _isTutorial = gameWorld.GetGameMode() == GameMode.BattleRoyalTutorial;

        var config = GameConfigStorage.ConfigModel;
        _stages = _isTutorial ? config.BattleRoyalTutorial.DeathMovingAreaTimings : config.BattleRoyal.DeathMovingAreaTimings;
        if (_stages.Count == 0)
            Log.Error("death area :: no stages, so it is disabled; game mode = " + gameWorld.GetGameMode());

        gameWorld.AttachHandlers(this);
    }

    /// <summary>
    /// Staying inactive without stages matters because Shrink indexes the list without checking it.
    /// </summary>
    [BattleStartedHandler]
    public void OnBattleStarted() => _isActive = _stages.Count > 0;

    [BattleFinishedHandler]
    public void OnBattleFinished() => _isActive = false;

    [CharacterCreatedHandler]
    public void OnCharacterCreated(Character character)
    {
        if (IsSuitableForDamage(character))
            _characters.Add(new CharacterDamageInfo(character));
    }

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character) => _characters.RemoveAll(info => info.Character == character);

    public void Update(float dt)
    {
        if (!_isActive)
            return;

        Shrink(dt);
        for (var i = 0; i < _characters.Count; i++) // a damage handler may add a character
            ApplyDamage(_characters[i], dt);
    }

    private static bool IsSuitableForDamage(Character character)
    {
        // A chest is left out silently, while a type without a case is logged and not tracked, so
        // a new character type needs a case here.
        switch (character.CharacterType)
        {
            case CharacterType.Vehicle or CharacterType.Radar or CharacterType.TrackedMine or CharacterType.Turret:
                return true;
            case CharacterType.Chest:
                return false;
            default:
                Log.Error("death area :: unknown character type");
                return false;
        }
    }

    private void Shrink(float dt)
    {
        _stageTime += dt;
        // The last stage has no successor: its time runs on and the radius stays at its
        // FinalRadius. Time beyond a stage's end isn't carried into the next one.
        if (_stageTime >= _stages[_stage].MovingTime && _stage + 1 < _stages.Count)
        {
            _stage++;
            _stageTime = 0;
        }

        var stage = _stages[_stage];
        // The comparison also keeps a MovingTime of 0 out of the division. Shrinking from 50 to 30
        // in 10 s gives 42 after 4 s.
        _deathArea.Radius = _stageTime < stage.MovingTime
            ? MathOperations.Lerp(stage.InitialRadius, stage.FinalRadius, _stageTime / stage.MovingTime)
            : stage.FinalRadius;
    }

    private void ApplyDamage(CharacterDamageInfo info, float dt)
    {
        var character = info.Character;
        // A character exactly on the border counts as outside. Going back in discards the time
        // gathered so far.
        if (Vector2.Distance(character.Position, _deathArea.Position) < _deathArea.Radius)
        {
            info.DamageTimer = 0;
            return;
        }

        info.DamageTimer += dt;
        if (info.DamageTimer < _damagePeriod)
            return;

        // Subtracting the period keeps the surplus: with a period of 1, a timer at 1.05 leaves
        // 0.05 towards the next hit. One call deals at most one hit.
        info.DamageTimer -= _damagePeriod;
        // The percentage is a fraction, and the cast drops decimals: a gain of 1, 0.05 and a
        // maximum health of 1250 give 62.
        var damage = (int)(GetGain(character) * _damagePercent * character.MaxHealth);
        _gameWorld.DamageSystem.ProcessDamage(character, null, damage, DamageType.DeathArea);
    }

    /// <summary>Returns the damage multiplier, which differs for the player in the tutorial.</summary>
    private float GetGain(Character character) =>
        _isTutorial && _gameWorld.OwnerSystem.GetOwner(character.OwnerId)?.GetOpponent() is { IsBot: false } ? _tutorialDamageHeroGain : 1;

    private sealed class CharacterDamageInfo(Character character)
    {
        public Character Character { get; } = character;

        /// <summary>Seconds since the character left the zone or last took its damage.</summary>
        public float DamageTimer { get; set; }
    }
}
