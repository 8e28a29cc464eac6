using Grimtread.Client.Battle.Characters;
using Vek.Core.Events;
using Vek.Core.Geometry;

namespace Grimtread.Client.Battle.Events;

/// <summary>Raised for a shot, so that the camera shakes and a hidden shooter is revealed. The direction is that of the recoil.</summary>
public sealed class CharacterShootingEvent(
    CharacterShootingEvent.ShotOrigin origin, StandardCharacterBehaviour character, Vector2 direction) : Event
{
    public enum ShotOrigin
    {
        MyShoot = 0,
        Hit = 1,
        NearbyShoot = 2,
    }

    public ShotOrigin Origin => origin;

    public StandardCharacterBehaviour Character => character;

    public Vector2 Direction => direction;
}
