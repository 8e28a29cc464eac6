/*
 * Follows the audio sources of a battle through the events that AudioSourceBehaviour launches on
 * creation and destruction. Muting works on two levels: sources already in the set are muted at
 * once, and the category is remembered so that AddSource mutes later arrivals. OnStop mutes the
 * battle categories, and OnDestroy ends the observation.
 */
using Grimtread.Client.Battle.Lifecycle;
using Vek.Core.Events;

namespace Grimtread.Client.Platform.Audio;

/// <summary>Tracks the audio sources of one battle and mutes them by category, including sources created later.</summary>
public sealed class AudioSourceController : ILifecycleListener
{
    /// <summary>
    /// Kept in a field because OnDestroy needs it to unsubscribe.
    /// </summary>
    private readonly EventObserver<AudioSourceEvent> _audioSourceEventObserver;
    private readonly HashSet<AudioSourceBehaviour> _sources = [];
    /// <summary>
    /// Consulted only when a source is added; clearing it leaves the present sources as they are.
    /// </summary>
    private readonly HashSet<AudioSourceType> _mutedTypes = [];

    /// <summary>
    /// Observation is set up here rather than in the empty OnCreate, so registration doesn't depend
    /// on the lifecycle calls.
    /// </summary>
    public AudioSourceController() => _audioSourceEventObserver = new EventObserver<AudioSourceEvent>(OnAudioSourceEvent);

    /// <summary>The categories that fall silent when a battle ends.</summary>
    public static IReadOnlyList<AudioSourceType> BattleTypes { get; } =
        [AudioSourceType.Ammo, AudioSourceType.Emoji, AudioSourceType.Environment, AudioSourceType.Tank, AudioSourceType.UIBattle];

    public void OnCreate()
    {
    }

    public void OnStart()
    {
    }

    /// <summary>
    /// UILobby is not among BattleTypes, so lobby interface sounds stay audible after the battle.
    /// </summary>
    public void OnStop() => MuteSourcesOfType(BattleTypes);

    /// <summary>
    /// Without this the observer could go on passing events to a controller whose battle is over.
    /// </summary>
    public void OnDestroy() => _audioSourceEventObserver.Unsubscribe();

    public void AddSource(AudioSourceBehaviour source)
    {
        if (_mutedTypes.Contains(source.Type))
            source.AudioSource?.IsMuted = true;
        _sources.Add(source);
    }

    public void RemoveSource(AudioSourceBehaviour source) => _sources.Remove(source);

    public void MuteSourcesOfType(params IReadOnlyList<AudioSourceType> types)
    {
        // Remembering the categories covers sources that don't exist yet; the loop below covers
        // those that do.
        _mutedTypes.UnionWith(types);
        foreach (var source in _sources.Where(source => types.Contains(source.Type)))
            source.AudioSource?.IsMuted = true;
    }

    /// <summary>Stops muting new sources. Sources that are muted stay muted.</summary>
    public void UnmuteAllSourceTypes() => _mutedTypes.Clear();

    /// <inheritdoc cref="UnmuteAllSourceTypes"/>
    public void UnmuteSourcesOfType(params IReadOnlyList<AudioSourceType> types) => _mutedTypes.ExceptWith(types);

    private void OnAudioSourceEvent(AudioSourceEvent e)
    {
        switch (e.CurrentStatus)
        {
            case AudioSourceEvent.Status.Created:
                AddSource(e.AudioSourceBehaviour);
                break;
            case AudioSourceEvent.Status.Destroyed:
                RemoveSource(e.AudioSourceBehaviour);
                break;
            default:
                // A new status without its own case fails loudly here instead of being ignored.
                throw new ArgumentOutOfRangeException(nameof(e), e.CurrentStatus, "unknown audio source status");
        }
    }
}
