/*
 * Attaches the strict reader to an enum's contract, which Json.NET consults before the settings'
 * converters, so it wins over EnumReader.
 */
using Newtonsoft.Json;

namespace Vek.Core.Json;

/// <summary>Reads every enum with <see cref="StrictEnumReader"/>.</summary>
internal sealed class StrictEnumResolver : CompactContractResolver
{
    public static new readonly StrictEnumResolver Instance = new();

    protected override JsonConverter? ResolveContractConverter(Type objectType) =>
        objectType.IsEnum ? StrictEnumReader.Instance : base.ResolveContractConverter(objectType);
}
