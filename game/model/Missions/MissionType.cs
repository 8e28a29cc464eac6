namespace Grimtread.Model.Missions;

public enum MissionType
{
    Undefined = 0,
    Daily = 1,
    Weekly = 2,
}
