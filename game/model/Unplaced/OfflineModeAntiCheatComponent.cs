using Grimtread.Model.Battle.Validation;
using Vek.Cloud.Server;

namespace Grimtread.Model.Unplaced;

/// <summary>Replaces <see cref="AntiCheatComponent"/> in an offline room, and checks nothing.</summary>
public sealed class OfflineModeAntiCheatComponent : IContextComponent
{
    public void Init(BaseContext context)
    {
    }
}
