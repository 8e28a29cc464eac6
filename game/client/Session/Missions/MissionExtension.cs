using Grimtread.Model.Missions;

namespace Grimtread.Client.Session.Missions;

public static class MissionExtension
{
    /// <summary>The description on a mission's card. Missions have no descriptions, so it is empty.</summary>
    public static string GetDescriptionLabel(this Mission mission, bool withColor) => "";
}
