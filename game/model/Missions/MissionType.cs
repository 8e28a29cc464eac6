using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Missions;

[JsonConverter(typeof(EnumNameConverter))]
public enum MissionType
{
    Undefined = 0,
    Daily = 1,
    Weekly = 2,
}
