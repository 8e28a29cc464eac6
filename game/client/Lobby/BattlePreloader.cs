using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.Social;
using Grimtread.Client.Social.Parties;
using Grimtread.Model.Maps;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.Scenes;

namespace Grimtread.Client.Lobby;

/// <summary>Prepares the next battle's map, the vehicle models and the music in the background while the player is in the lobby.</summary>
public sealed class BattlePreloader : Component
{
    // The next map changes with the selected mode, the party leader's choice and the clock.
    private const float CheckPeriod = 0.2f;

    private float _timeToCheck;

    private static MapConfig.Identifier NextMap =>
        PartyManager.Instance.Party?.PartyBattleRotation()?.MapIdentifier ?? BattleRotationManager.Instance.GetRotationConfig().Map;

    protected override void OnCreated()
    {
        VehicleModels.PreloadAsync().Forget();
        Sounds.Clips.BattleAmbient?.AudioClip.Prepare();
    }

    protected override void OnUpdate()
    {
        _timeToCheck -= FrameTime.Delta;
        if (_timeToCheck > 0)
            return;

        _timeToCheck = CheckPeriod;
        EngineScenes.Prepare(MapConfig.GetMapScene(NextMap));
    }
}
