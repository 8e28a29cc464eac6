namespace Vek.Toolkit.Import;

/// <summary>A sheet: rows of cells, the header first. A row may be shorter than another; a missing cell counts as empty.</summary>
public sealed record SheetItem(string SheetTitle, List<List<string>> SheetData);

/// <summary>Where designers keep their tables.</summary>
public interface ITableSource
{
    /// <summary>Every sheet in order, read when its turn comes. A title that begins with "*" keeps a sheet out.</summary>
    IEnumerable<SheetItem> LoadAllSheets();

    SheetItem LoadSheet(string sheetTitle);
}
