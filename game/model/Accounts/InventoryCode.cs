/*
 * Assigns a number to each kind of inventory data. The nested classes only group the names: a
 * constant is a plain short that carries no trace of its group, so the numbers have to be unique
 * across all groups. Client and server must agree on them, and since constants are compiled into
 * the code that uses them, a changed value takes effect only after that code is rebuilt.
 */
namespace Grimtread.Model.Accounts;

/// <summary>Ids of the inventory items that the lobby server synchronises with the client.</summary>
public static class InventoryCode
{
    public static class Currency
    {
        /// <summary>Hard currency.</summary>
        public const short Primary = 0;

        /// <summary>Soft currency (gold).</summary>
        public const short Secondary = 1;
        public const short Ticket = 2;

        /// <summary>Premium tokens.</summary>
        public const short PrimaryToken = 3;

        /// <summary>Regular tokens.</summary>
        public const short SecondaryToken = 4;
    }

    /// <summary>
    /// Each group starts at a multiple of ten, here 10, which keeps its ids apart from those of the
    /// other groups.
    /// </summary>
    public static class Shop
    {
        public const short Modifiers = 10;
    }

    public static class Slots
    {
        public const short Vehicles = 20;
        public const short Gears = 21;
        public const short Commanders = 22;
    }

    /// <summary>
    /// This group runs past its ten: it starts at 30 and its last id is 40, so a new group can't
    /// start at 40.
    /// </summary>
    public static class UserData
    {
        public const short SelectedVehicle = 30;
        public const short CurrentLeague = 31;
        public const short MaxLeague = 32;
        public const short TotalTrophies = 33;
        public const short ClaimedRewards = 34;
        public const short TrophyRoad = 35;
        public const short CurrentVehicle = 36;
        public const short CurrentGameMode = 37;
        public const short CurrentTeamMode = 38;
        public const short TrophyRoadClaimed = 40;
    }

    public static class Tutorial
    {
        public const short IsCompleted = 60;
        public const short CurrentStage = 61;
    }

    public static class Analytics
    {
        public const short CompletedEvents = 70;
    }

    public static class Statistics
    {
        public const short TotalBattlesPlayed = 80;
        public const short RegistrationTimestamp = 81;
    }

    public static class WeeklyMissions
    {
        public const short ReceivedTimestamp = 90;
        public const short IsMissionsAvailable = 91;
        public const short Missions = 92;
    }

    public static class Championship
    {
        public const short StartTimestamp = 100;
        public const short Participants = 101;
        public const short IsAvailable = 102;
        public const short IsFinished = 103;
        public const short LastRewardedIndex = 104;
    }

    /// <summary>
    /// The highest ids in use are here; 112 is the next number after them.
    /// </summary>
    public static class EmojisCode
    {
        public const short UserEmojis = 110;
        public const short UserActiveEmojis = 111;
    }
}
