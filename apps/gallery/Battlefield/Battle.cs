using Grimtread.Client.Art.Effects;
using Vek.Core.Geometry;

namespace Grimtread.Gallery.Battlefield;

/// <summary>Who fights, what is in the air, and where it all happens.</summary>
public sealed class Battle
{
    private readonly Stack<Shot> _ready = [];

    public List<Fighter> Fighters { get; } = [];

    public BattleEffects Effects { get; } = new();

    /// <summary>Where the fight is.</summary>
    public Vector2 Focus { get; set; }

    public int ShotsInTheAir { get; private set; }

    public void LoadShots(int count)
    {
        for (var i = 0; i < count; i++)
            _ready.Push(Shot.Create(this));
    }

    /// <summary>None when all are in the air.</summary>
    public Shot? TakeShot()
    {
        if (!_ready.TryPop(out var shot))
            return null;

        ShotsInTheAir++;
        return shot;
    }

    public void Return(Shot shot)
    {
        ShotsInTheAir--;
        _ready.Push(shot);
    }

    /// <summary>Where to go to give others room; zero when nobody is near.</summary>
    public Vector2 PushFromOthers(Fighter fighter, float distance)
    {
        var push = Vector2.Zero;
        foreach (var other in Fighters)
        {
            var way = fighter.Place - other.Place;
            var length = way.Length;
            if (other != fighter && length < distance)
                push += way.Normalized * (1f - length / distance);
        }

        return push;
    }

    public Fighter? NearestEnemy(Fighter fighter, float range)
    {
        Fighter? nearest = null;
        var best = range * range;
        foreach (var other in Fighters)
        {
            var distance = Vector2.SqrDistance(other.Place, fighter.Place);
            if (other.Team != fighter.Team && distance < best)
                (nearest, best) = (other, distance);
        }

        return nearest;
    }
}
