using Grimtread.Model.Vehicles;

namespace Grimtread.Client.Battle.Characters;

/// <summary>Identifies the pool of one vehicle in one skin.</summary>
public readonly record struct VehicleTemplateId(int Id)
{
    public VehicleTemplateId(VehicleConfig.Identifier vehicle, int skinIndex)
        : this(((int)vehicle & 0xFF) * 255 + skinIndex)
    {
    }
}
