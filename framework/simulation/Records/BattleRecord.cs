/*
 * Defines the JSON layout of a recording: the obstacle configs once, then the frames with their
 * characters and ammo. GameWorldRecorder creates a frame with its index and time, the Record
 * overloads fill it, and SaveFrame adds it to the list that is serialized when the recording
 * stops.
 */
using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Obstacles;

namespace Vek.Simulation.Records;

/// <summary>A recording of a battle for debugging: the map's obstacles and every tick.</summary>
public sealed class BattleRecord
{
    /// <summary>
    /// These configs give the initial placement. Frames hold only characters and ammo, so a pushed
    /// obstacle's later positions aren't in the recording.
    /// </summary>
    [JsonProperty("obstacles")]
    public required IReadOnlyList<ObstacleConfig> Obstacles { get; init; }

    [JsonProperty("frames")]
    public required IReadOnlyList<Frame> Frames { get; init; }

    /// <summary>A snapshot of one tick.</summary>
    public sealed class Frame
    {
        /// <summary>
        /// The recorder sets this to the number of frames saved so far: the first frame gets 0, and
        /// two frames created with no save between them get the same index.
        /// </summary>
        [JsonProperty("index")]
        public int Index { get; init; }

        /// <summary>Milliseconds since the recording started.</summary>
        [JsonProperty("timestamp")]
        public long Timestamp { get; init; }

        [JsonProperty("characters")]
        public List<CharacterRecord> Characters { get; } = [];

        [JsonProperty("ammo")]
        public List<AmmoRecord> Ammo { get; } = [];

        /// <summary>
        /// AddRange runs the projection at once, so the frame gets the values of this moment. Calls
        /// append: recording three characters twice leaves six entries.
        /// </summary>
        public void Record(IEnumerable<Character> characters) => Characters.AddRange(characters.Select(character => new CharacterRecord(
            character.CharacterId,
            character.OwnerId,
            character.Position,
            character.Direction,
            character.MoveInput,
            character.Aim,
            character.Health,
            character.Trust,
            character.Lag,
            character.TeamIndex,
            character.Config.UserData,
            character.Size)));

        /// <summary>
        /// IsAlive is stored and not used as a filter, so a dead shot in the input is recorded too.
        /// </summary>
        public void Record(IEnumerable<Ammo> ammo) => Ammo.AddRange(ammo.Select(shot => new AmmoRecord(
            shot.AmmoId,
            shot.OwnerCharacterId,
            shot.Velocity,
            shot.Position,
            shot.StartPosition,
            shot.FinishPosition,
            shot.AimPoint,
            shot.IsAlive)));
    }

    // The records below use their member names in JSON.

    public sealed record CharacterRecord(
        int CharacterId,
        byte OwnerId,
        Vector2 Position,
        Vector2 Direction,
        Vector2 MoveInput,
        Vector2 Aim,
        int Health,
        bool Trust,
        long Lag,
        byte TeamIndex,
        string? UserData,
        Vector2 Size);

    /// <summary>
    /// Renaming a parameter here changes the JSON key, unlike the properties above, whose keys are
    /// set by attributes.
    /// </summary>
    public sealed record AmmoRecord(
        short AmmoId,
        int OwnerCharacterId,
        Vector2 Velocity,
        Vector2 Position,
        Vector2 StartPosition,
        Vector2 FinishPosition,
        Vector2 AimPoint,
        bool IsAlive);
}
