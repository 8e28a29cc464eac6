/*
 * Turns a player's shots into network requests and gives access to ammo configs and to the shots
 * that the server has reported. Both fire methods validate their input, fill a pooled request and
 * launch it without creating a local shot. Reported shots live in the network observer, which this
 * class creates and queries. The two depend on each other: the observer passes received config
 * JSON to OnAmmoConfigReceived and calls GetConfig when a new shot is reported. Configs must
 * therefore be loaded before the first shot arrives, or that shot is rejected.
 */
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Network;
using Vek.Network.Client;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Configurations;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Client;

/// <summary>Sends fire requests to the server. A shot exists on the client only once the server reports it.</summary>
public sealed class AmmoManager : BaseManager<AmmoManager>
{
    private readonly AmmoConfigStorage _configStorage = new();

    /// <summary>
    /// The observer receives this manager before construction has finished. That works because it
    /// only stores the reference and subscribes to an event, and the config storage is already set
    /// by its field initializer.
    /// </summary>
    public AmmoManager() => NetworkObserver = new AmmoNetworkObserver(this);

    public AmmoNetworkObserver NetworkObserver { get; }

    /// <param name="direction">The firing direction. Grenades use the aim point instead.</param>
    public void InstantiateAmmo(
        Character character,
        AmmoConfig? config,
        Vector2 direction,
        Vector2 aimPoint,
        string? userData,
        IDataTable? extendedUserData,
        byte shotIndex)
    {
        // Without a config there is no ID to send, so the call is logged and dropped before a
        // request is taken from the pool.
        if (config == null)
        {
            Log.Error("Can not instantiate ammo case passed config == null");
            return;
        }

        var request = NetworkPool.GetOperation<AmmoInstantiateRequest>();
        request.CharacterId.Value = character.CharacterId;
        request.AmmoConfigId.Value = config.ConfigId;
        request.AimPosition.Value = aimPoint;
        request.ShotIndex.Value = shotIndex;
        request.Direction.Value = direction;
        // Optional fields are assigned only when the caller supplied them.
        if (userData != null)
            request.UserData.Value = userData;
        // The cast requires a DataTable. Another implementation of IDataTable throws
        // InvalidCastException here, before anything is sent.
        if (extendedUserData != null)
            request.ExtendedUserData.Value = (DataTable)extendedUserData;

        new SendRequestTask(request).Launch();
    }

    /// <summary>Requests a volley. Each array has one element per shot.</summary>
    /// <param name="shootOffsets">Each shot's offset from the normal start position.</param>
    /// <param name="delays">Each shot's delay in seconds.</param>
    /// <param name="updatePosition">When true, delayed shots start from the character's position at the time that they fire.</param>
    public void InstantiateGroupAmmo(
        Character character,
        AmmoConfig? config,
        byte[]? shotIndexes,
        Vector2[]? shootOffsets,
        Vector2[]? aimPoints,
        float[]? delays,
        bool updatePosition,
        string[]? userData,
        IDataTable? extendedUserData)
    {
        // Has to run first: the null-forgiving operators below rely on it having ruled out a null
        // config and null arrays.
        if (FindFault(config, shotIndexes, shootOffsets, aimPoints, delays) is { } fault)
        {
            Log.Error("Can not instantiate group ammo" + fault);
            return;
        }

        var request = NetworkPool.GetOperation<AmmoGroupInstantiateRequest>();
        request.CharacterId.Value = character.CharacterId;
        request.BulletConfigId.Value = config!.ConfigId;
        request.ShotIndexes.Value = shotIndexes;
        // Offsets, aim points and shot indexes are matched by position, so their order must be
        // kept.
        Fill(request.ShootOffsets, shootOffsets!);
        Fill(request.AimPositions, aimPoints!);
        foreach (var delay in delays!)
        {
            // CreateItem only supplies the element. It must still be added to the list after its
            // value is set.
            var param = request.Delays.CreateItem();
            param.Value = delay;
            request.Delays.Add(param);
        }

        request.UpdatePosition.Value = updatePosition;
        if (userData != null)
            request.UserData.Value = userData;
        if (extendedUserData != null)
            request.ExtendedUserData.Value = (DataTable)extendedUserData;

        new SendRequestTask(request).Launch();
    }

    /// <summary>
    /// The observer treats null as an unsupported config and ignores the shot.
    /// </summary>
    public AmmoConfig? GetConfig(int configId) => _configStorage.GetConfig(configId);

    public void ResetConfig() => _configStorage.Reset();

    /// <summary>
    /// Called by the observer when a battle configuration event arrives.
    /// </summary>
    public void OnAmmoConfigReceived(string json) => _configStorage.Deserialize(json);

    /// <param name="searchInHistory">Also searches the recently ended shots.</param>
    public Ammo? GetAmmo(short ammoId, bool searchInHistory) => NetworkObserver.GetAmmo(ammoId, searchInHistory);

    /// <summary>
    /// Forgets live and recently ended shots without raising destroyed events. The configs stay
    /// loaded; ResetConfig handles those.
    /// </summary>
    public void Clear() => NetworkObserver.Clear();

    /// <summary>
    /// Returns null when the volley can be sent, otherwise the end of a log message, which is why
    /// each text starts with its own separator.
    /// </summary>
    private static string? FindFault(
        AmmoConfig? config, byte[]? shotIndexes, Vector2[]? shootOffsets, Vector2[]? aimPoints, float[]? delays)
    {
        // Checked before any Length is read, since the next conditions dereference aimPoints.
        if (aimPoints == null || delays == null)
            return ", case aimPoints or delays array are null";

        // These patterns match null as well as empty arrays, so offsets and indexes need no
        // separate null check.
        if (aimPoints.Length == 0 || shootOffsets is not { Length: > 0 } || shotIndexes is not { Length: > 0 })
            return ", because aimPoints or offsetPositions array are empty";

        // For example, three aim points with three offsets but two shot indexes are refused.
        if (aimPoints.Length != shootOffsets.Length || aimPoints.Length != shotIndexes.Length)
            return ", because aimPoints are not same size like offsetPositions array";

        return config == null ? " because passed config == null" : null;
    }

    /// <summary>
    /// Appends in array order and doesn't clear the list first, so it expects an empty one.
    /// </summary>
    private static void Fill(ArrayParam<ShortVector2Param> list, Vector2[] values)
    {
        foreach (var value in values)
        {
            var param = list.CreateItem();
            param.Value = value;
            list.Add(param);
        }
    }
}
