namespace Vek.Cloud.Messages;

/// <summary>Operation codes of requests and their responses. Game-specific codes start at 100.</summary>
public static class RequestCode
{
    public const byte Auth = 0;
    public const byte PlayerInfo = 1;
    public const byte TimeSync = 10;
    public const byte InventorySync = 11;
    public const byte InventorySetup = 12;

    public static class Lobby
    {
        public const byte JoinRoom = 20;
        public const byte DirectJoinRoom = 21;
        public const byte JoinGroup = 24;
        public const byte LeaveGroup = 25;
        public const byte GroupRoomTransition = 26;
    }

    public static class Battle
    {
        public const byte JoinRoom = 40;
        public const byte LeaveRoom = 41;
        public const byte ChangeMasterPlayer = 44;
        public const byte ChangeRoomConfig = 45;
        public const byte ChangeRoomFilter = 46;
        public const byte ChangeRoomProperties = 47;
        public const byte NeedSync = 60;
        public const byte CharacterMovement = 62;
        public const byte CharacterSetProperty = 63;
        public const byte CharacterBatchMovement = 66;
        public const byte AmmoInstantiate = 71;
        public const byte AmmoGroupInstantiate = 72;
        public const byte ConfirmConfig = 92;
    }
}

/// <summary>Operation codes of events. They are independent of the request codes.</summary>
public static class EventCode
{
    public const byte Auth = 0;
    public const byte PlayerInfo = 1;
    public const byte KickOut = 10;
    public const byte TimeSync = 11;
    public const byte InventorySync = 12;
    public const byte ServerError = 13;

    public static class Lobby
    {
        public const byte RoomJoin = 20;
        public const byte RoomList = 21;
        public const byte HeroJoinedGroup = 22;
        public const byte HeroLeftGroup = 23;
        public const byte PlayerJoinedGroup = 24;
        public const byte PlayerLeftGroup = 25;
    }

    public static class Battle
    {
        public const byte HeroJoinedRoom = 40;
        public const byte HeroLeftRoom = 41;
        public const byte PlayerJoinedRoom = 42;
        public const byte PlayerLeftRoom = 43;
        public const byte RoomInfo = 44;
        public const byte MasterPlayer = 45;
        public const byte BattleConfiguration = 61;
        public const byte GameInfo = 62;
        public const byte OwnerInfo = 63;
        public const byte BotInfo = 64;
        public const byte CharacterDestroyed = 65;
    }
}
