using Vek.Cloud.Server;

namespace Grimtread.Model.Battle.Validation;

/// <summary>Takes the place of <see cref="AntiCheatComponent"/> in a room that has nobody to protect.</summary>
public sealed class OfflineModeAntiCheatComponent : IContextComponent
{
    public void Init(BaseContext context)
    {
    }
}
