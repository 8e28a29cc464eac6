using Grimtread.Client.Session.MatchMaking;
using Grimtread.Model.Maps;
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.Cameras;

/// <summary>Deactivates the camera's snow effect unless the map has snow.</summary>
public sealed class CameraSnow : Component
{
    public List<MapConfig.Identifier> MapsWithSnow = [];

    protected override void OnStarted() => Object.SetActive(MapsWithSnow.Contains(MatchMakingScenario.Instance.CurrentMap));
}
