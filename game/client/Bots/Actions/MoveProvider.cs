using Grimtread.Client.Bots.Characters;
using Grimtread.Model;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Simulation.Client;
using Vek.Simulation.Navigation;
using Path = Vek.Simulation.Navigation.Path;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Bots.Actions;

public sealed class MoveProvider : IMoveProvider, ICleanable
{
    private const float ChangePathDeltaDistanceSqr = 1;
    private const float NextPointDistanceSqr = 1.5f * 1.5f;
    private const float StopDistanceSqr = 1.5f * 1.5f;

    /// <summary>The smoothing factor of the move input. It is applied once per frame, so it is tuned for 60 frames a second.</summary>
    private const float Smoothing = 0.2f;

    // The distance between two vehicles' centres at which a bot that must not ram halts. Their hulls touch at up to 4 units.
    private const float HaltDistance = 4.5f;
    private const float BrakingSeconds = 0.3f;

    // A vehicle that starts can't stop within less.
    private const float MinMoveDistance = 3;

    private readonly IBotEnvironment _botEnvironment;
    private readonly NavigationSystem _navigationSystem;
    private readonly EventObserver<CharacterDestroyedEvent> _characterDestroyedEventObserver;
    private readonly StallRecovery _stallRecovery;
    private readonly Path _path = new();
    private bool _hasPath;
    private bool _hasHalted;
    private int _pathPointIndex;

    public MoveProvider(IBotEnvironment botEnvironment, NavigationSystem navigationSystem)
    {
        _botEnvironment = botEnvironment;
        _navigationSystem = navigationSystem;
        _stallRecovery = new StallRecovery(botEnvironment, navigationSystem);
        _characterDestroyedEventObserver = new(OnCharacterDestroyedEvent);
    }

    public Vector2 MoveVector { get; private set; }

    public bool Move(Vector2 destination, bool direct)
    {
        var self = _botEnvironment.GetSelf();
        var position = self.Position;
        if (!direct && _stallRecovery.Update(position, MoveVector) is { } sidestep)
        {
            _hasPath = false; // planned again from where the sidestep ends
            Steer(self, sidestep);
            return false;
        }

        var (target, isLast) = direct ? (destination, true) : FollowPath(position, destination);
        if (isLast && Vector2.SqrDistance(position, target) < StopDistanceSqr)
        {
            Stop();
            return true;
        }

        Steer(self, (target - position).Normalized);
        if (!direct || !_hasHalted)
            return false;

        Stop(); // an enemy stands in the way, and without a path there is no way around it
        return true;
    }

    public void Stop()
    {
        _botEnvironment.ActiveCharacter?.Move(Vector2.Zero);
        Reset();
    }

    /// <summary>Clears the path and the smoothing without sending a command to the character.</summary>
    public void Reset() => (_hasPath, _pathPointIndex, MoveVector) = (false, 0, Vector2.Zero);

    public void Cleanup() => _characterDestroyedEventObserver.Unsubscribe();

    private void Steer(ICharacter character, Vector2 direction)
    {
        MoveVector = Vector2.Lerp(MoveVector, direction, Smoothing);
        _hasHalted = MustHalt(character);
        character.Move(_hasHalted ? Vector2.Zero : MoveVector);
    }

    /// <summary>
    /// Whether the bot is about to drive into an enemy vehicle. In the waves and tutorials, where bots come to the
    /// player one after another, ramming would make standing still the best defence.
    /// </summary>
    private bool MustHalt(ICharacter self)
    {
        if (self.Type != ViewType.Vehicle || _botEnvironment.GameMode is not (GameMode.BattleIO or GameMode.BattleIOTutorial
            or GameMode.Tutorial or GameMode.BattleRoyalTutorial or GameMode.ControlSectorsTutorial))
        {
            return false;
        }

        var characters = _botEnvironment.ObjectsProvider.AllCharacters;
        for (var i = 0; i < characters.Count; i++)
        {
            var other = characters[i];
            if (other.Type != ViewType.Vehicle || other.TeamIndex == self.TeamIndex || !other.IsAlive)
                continue;

            var offset = other.Position - self.Position;
            var stopDistance = _hasHalted ? MinMoveDistance : Vector2.Dot(self.InstantVelocity, offset.Normalized) * BrakingSeconds;
            if (Vector2.Dot(MoveVector, offset) > 0 && offset.Length < HaltDistance + stopDistance)
                return true;
        }

        return false;
    }

    private (Vector2 Waypoint, bool IsLast) FollowPath(Vector2 position, Vector2 destination)
    {
        if (!_hasPath || Vector2.SqrDistance(_path.Finish, destination) > ChangePathDeltaDistanceSqr)
        {
            _navigationSystem.GetPathAstar(position, destination, _path);
            (_hasPath, _pathPointIndex) = (true, 1);
        }

        var lastIndex = _path.Points.Count - 1;
        if (_pathPointIndex < lastIndex && Vector2.SqrDistance(position, _path.Points[_pathPointIndex]) < NextPointDistanceSqr)
            _pathPointIndex++;

        return (_path.Points[_pathPointIndex], _pathPointIndex == lastIndex);
    }

    private void OnCharacterDestroyedEvent(CharacterDestroyedEvent e)
    {
        if (_botEnvironment.ActiveCharacter is not { } self || self.CharacterId == e.Character.CharacterId)
            Stop();
    }
}
