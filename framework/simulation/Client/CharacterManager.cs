/*
 * Keeps the client's character configs and storage, and sends the server requests to move
 * characters or change their properties. Property changes go through one of two overloads, for
 * integers or floats, which share CreateRequest and write the one field that matches the property.
 * Nothing is changed locally by these calls. Movement is either handed to the AddCharacterMovement
 * callback for batching or sent as its own request. Configs arrive through a battle configuration
 * event and are reset separately from the characters.
 */
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Characters;
using Vek.Simulation.Configurations;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Client;

/// <summary>The client's characters, and the requests that it sends about them.</summary>
public sealed class CharacterManager : BaseManager<CharacterManager>
{
    private readonly CharacterConfigStorage _configStorage = new();

    /// <summary>
    /// The storage receives this manager while it is still being constructed. Its config storage
    /// and SyncManager already exist by then, because initializers run before the constructor body,
    /// but the Storage property is still null.
    /// </summary>
    public CharacterManager()
    {
        _ = new NetworkEventObserver<BattleConfigurationEvent>(OnBattleConfiguration);
        Storage = new CharacterStorage(this);
    }

    public CharacterSyncManager SyncManager { get; } = new();

    public CharacterStorage Storage { get; }

    /// <summary>Adds a character's movement to the frame's batched request. If null, each movement is sent separately.</summary>
    public Action<int, CharacterMovementData>? AddCharacterMovement { get; set; }

    public CharacterConfig? GetConfig(int configId) => _configStorage.GetConfig(configId);

    /// <summary>
    /// Separate from Clear, which leaves the configs alone.
    /// </summary>
    public void ResetConfig() => _configStorage.Reset();

    public Character? GetCharacter(int characterId) => Storage.GetCharacter(characterId);

    /// <summary>The local player's vehicle.</summary>
    public Character? GetHeroCharacter() => Storage.GetHeroCharacter();

    public ICharacterBehaviour? GetCharacterBehaviour(int characterId) => Storage.GetCharacterBehaviour(characterId);

    /// <summary>Asks the server to change an integer property.</summary>
    public void SetCharacterProperty(int characterId, CharacterProperty property, int value)
    {
        // Throws for a property that clients can't change, so nothing is sent in that case.
        var request = CreateRequest(characterId, property);
        switch (property)
        {
            case CharacterProperty.Health:
                request.Health.Value = value;
                break;

            case CharacterProperty.HealthIncrement:
                request.HealthIncrement.Value = value;
                break;

            case CharacterProperty.DamageAdder:
                request.DamageAdder.Value = value;
                break;

            case CharacterProperty.HealthAdder:
                request.HealthAdder.Value = value;
                break;

            // This overload carries whole numbers only, although the speed multiplier in the other
            // overload takes fractions.
            case CharacterProperty.SpeedAdder:
                request.SpeedAdder.Value = value;
                break;

            case CharacterProperty.OwnerId:
                // The owner ID travels as one byte. A value outside 0 to 255 is logged and then
                // reduced to its low 8 bits: 300 is sent as 44, and -1 as 255.
                if (value is < byte.MinValue or > byte.MaxValue)
                    Log.Error("Use byte value for such CharacterProperty -> " + property);

                request.OwnerId.Value = unchecked((byte)value);
                break;

            // The immortal period is accepted by both overloads and written to the same field, so
            // callers may pass either number type.
            case CharacterProperty.ImmortalPeriod:
                request.ImmortalPeriod.Value = value;
                break;

            default:
                ReportKind(property);
                break;
        }

        new SendRequestTask(request).Launch();
    }

    /// <summary>Asks the server to change a float property.</summary>
    public void SetCharacterProperty(int characterId, CharacterProperty property, float value)
    {
        // The type of the value argument selects the overload: passing 2 instead of 2f for a
        // multiplier ends up in the integer version, which has no case for it.
        var request = CreateRequest(characterId, property);
        switch (property)
        {
            case CharacterProperty.DamageMultiplier:
                request.DamageMultiplier.Value = value;
                break;

            case CharacterProperty.HealthMultiplier:
                request.HealthMultiplier.Value = value;
                break;

            case CharacterProperty.SpeedMultiplier:
                request.SpeedMultiplier.Value = value;
                break;

            case CharacterProperty.ImmortalPeriod:
                request.ImmortalPeriod.Value = value;
                break;

            default:
                ReportKind(property);
                break;
        }

        new SendRequestTask(request).Launch();
    }

    /// <param name="instantly">Sends the movement immediately instead of batching it.</param>
    public void SendCharacterMovement(int characterId, CharacterMovementData movementData, bool instantly)
    {
        // A missing callback has the same effect as instantly, so movement is still sent when no
        // batching is set up. With a callback, sending is left to its owner.
        if (instantly || AddCharacterMovement == null)
            SendInstantlyCharacterMovement(characterId, movementData);
        else
            AddCharacterMovement(characterId, movementData);
    }

    /// <summary>
    /// Bypasses the callback even when one is set, so this movement can overtake others that are
    /// still waiting in a batch.
    /// </summary>
    public void SendInstantlyCharacterMovement(int characterId, CharacterMovementData movementData)
    {
        var request = NetworkPool.GetOperation<CharacterMovementRequest>();
        request.Movement.Set(characterId, movementData);
        new SendRequestTask(request).Launch();
    }

    /// <summary>
    /// Empties the character storage and the sync manager together, so that neither keeps state
    /// about characters the other has dropped.
    /// </summary>
    public void Clear()
    {
        Storage.Clear();
        SyncManager.Clear();
    }

    /// <summary>
    /// Starts a request that names the character but holds no property value yet; the calling
    /// overload adds it.
    /// </summary>
    private static CharacterSetPropertyRequest CreateRequest(int characterId, CharacterProperty property)
    {
        // Relies on the order of the enum: members up to and including ImmortalPeriod pass, and
        // later ones are refused. A new member that clients may change must be placed before
        // ImmortalPeriod, or this limit must move. The check comes before the pool is used, so a
        // refused call takes no request from it.
        if (property > CharacterProperty.ImmortalPeriod)
            throw new ArgumentOutOfRangeException(nameof(property), property, "a property that clients can change is expected");

        var request = NetworkPool.GetOperation<CharacterSetPropertyRequest>();
        request.CharacterId.Value = characterId;
        return request;
    }

    private static void ReportKind(CharacterProperty property) =>
        Log.Error("Use float value for such CharacterProperty -> " + property);

    /// <summary>
    /// Runs for each battle configuration event, and GetConfig reads from the storage filled here.
    /// </summary>
    private void OnBattleConfiguration(BattleConfigurationEvent e) => _configStorage.Deserialize(e.CharacterConfigStorage.Value);
}
