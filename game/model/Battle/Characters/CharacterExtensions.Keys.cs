namespace Grimtread.Model.Battle.Characters;

public static partial class CharacterExtensions
{
    /// <summary>
    /// The keys of the effects in a character's user data. End timestamps are longs, in server milliseconds; factors and seconds are
    /// floats.
    /// </summary>
    public static class UserDataKey
    {
        public static class Ability
        {
            public const byte PowerLoadRatio = 0;
            public const byte DashDamage = 1; // an int
            public const byte DashStunDuration = 2;
            public const byte DashStunEndTimestamp = 3;
            public const byte FlashBangBlindnessEndTimestamp = 4;
            public const byte FlashBangSlowDownEndTimestamp = 5;
            public const byte FlashBangSlowDownFactor = 6;
            public const byte NapalmSlowDownEndTimestamp = 7;
            public const byte NapalmSlowDownFactor = 8;
            public const byte StealthEndTimestamp = 9;
            public const byte ShotgunStunEndTimestamp = 10;
            public const byte PollutionSlowDownEndTimestamp = 11;
            public const byte PollutionSlowDownFactor = 12;
            public const byte KnockOutEndTimestamp = 13;
            public const byte IndicatorState = 14; // a byte
            public const byte FireWallSlowDownEndTimestamp = 15;
            public const byte FireWallSlowDownFactor = 16;
            public const byte CanUseAbility = 17; // a bool
            public const byte LeapPosition = 18; // a Vector2
            public const byte LeapBlindnessEndTimestamp = 19;
            public const byte ChainLightningSlowDownEndTimestamp = 20;
            public const byte ChainLightningSlowDownFactor = 21;
            public const byte RageReloadSpeedEndTimestamp = 22;
            public const byte RageReloadSpeedFactor = 23;
        }

        public static class GearEffect
        {
            public const byte StunEndTimestamp = 30;

            public static class IncreasedSpeedLowHealth
            {
                public const byte EndTimestamp = 31;
                public const byte SpeedModifier = 32;
            }

            public static class IncreasedSpeedAfterAbility
            {
                public const byte EndTimestamp = 33;
                public const byte SpeedModifier = 34;
            }

            public static class IncreasedDamageAfterAbility
            {
                public const byte Duration = 35;
            }
        }

        public static class General
        {
            public const byte ActiveEmoji = 50; // an int
            public const byte VehicleIdentifier = 51; // a byte
        }
    }
}

/// <summary>The state of a vehicle's ability indicator, which its client reports for the others to show.</summary>
public enum AbilityIndicatorState : byte
{
    Undefined = 0,
    NotActive = 1,
    Active = 2,
    InUse = 3,
}
