namespace Vek.Toolkit.Unplaced.Import;

/// <summary>A sheet: rows of cells, the header first. A row may be shorter than another; a missing cell counts as empty.</summary>
public sealed record SheetItem(string SheetTitle, List<List<string>> SheetData);

/// <summary>A source of the designers' sheets.</summary>
public interface ITableSource
{
    /// <summary>Lazily loads all sheets in order, skipping those whose title starts with "*".</summary>
    IEnumerable<SheetItem> LoadAllSheets();

    SheetItem LoadSheet(string sheetTitle);
}
