using Grimtread.Client.UI;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;

namespace Grimtread.Client.Lobby.Talents;

/// <summary>One row of the talent grid. Its cells are created on demand and reused by later trees.</summary>
public sealed class VehicleTalentsWindowLine : Component
{
    private const float ColumnPitch = 302f;

    private readonly List<VehicleTalentsWindowItem> _items = [];

    public IReadOnlyList<VehicleTalentsWindowItem> Items => _items;

    public VehicleTalentsWindowItem GetItem(int column)
    {
        while (_items.Count <= column)
        {
            var item = ObjectTemplates.Create<VehicleTalentsWindowItem>(Transform)!;
            var size = VehicleTalentsWindowItem.Size;
            item.At(Alignment.Left, _items.Count * ColumnPitch, 0f, size.x, size.y);
            item.Reset();
            _items.Add(item);
        }

        return _items[column];
    }
}
