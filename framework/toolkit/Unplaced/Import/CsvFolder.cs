/*
 * Reads sheets from the CSV files of one folder. LoadAllSheets passes each file's title to
 * LoadSheet, which hands the file's text to Parse. Parse walks the text once, gathering characters
 * into a cell, cells into a row and rows into the result, while EndCell and EndRow close the
 * current cell and row. LoadAllSheets is lazy, so a file is read only when the caller reaches its
 * sheet.
 */
using System.Text;

namespace Vek.Toolkit.Unplaced.Import;

/// <summary>A folder of comma-separated files, one for each sheet: "vehicles.csv" is the sheet "vehicles".</summary>
public sealed class CsvFolder(string path) : ITableSource
{
    public IEnumerable<SheetItem> LoadAllSheets()
    {
        foreach (var file in Directory.EnumerateFiles(path, "*.csv").Order(StringComparer.Ordinal))
        {
            var title = Path.GetFileNameWithoutExtension(file);
            if (!title.StartsWith('*'))
                yield return LoadSheet(title);
        }
    }

    public SheetItem LoadSheet(string sheetTitle)
    {
        // GetFileName drops any folder part, so "a/b" becomes "b", differs from the title and is
        // refused.
        if (Path.GetFileName(sheetTitle) != sheetTitle)
            throw new ArgumentException($"A sheet's title is a file name, not a path: \"{sheetTitle}\"", nameof(sheetTitle));

        return new SheetItem(sheetTitle, Parse(File.ReadAllText(Path.Combine(path, sheetTitle + ".csv"))));
    }

    /// <summary>Parses CSV. Cells that contain commas, line breaks or quotes are quoted, with inner quotes doubled.</summary>
    public static List<List<string>> Parse(string text)
    {
        var rows = new List<List<string>>();
        var row = new List<string>();
        var cell = new StringBuilder();
        var isQuoted = false;
        for (var i = 0; i < text.Length; i++)
        {
            var character = text[i];
            // This must be tested before the single quote: inside quotes, a doubled quote gives
            // one character and skips its twin.
            if (character == '"' && isQuoted && i + 1 < text.Length && text[i + 1] == '"')
            {
                cell.Append('"');
                i++;
            }
            else if (character == '"')
            {
                isQuoted = !isQuoted;
            }
            else if (isQuoted || character is not (',' or '\n' or '\r'))
            {
                cell.Append(character);
            }
            else if (character == ',')
            {
                EndCell();
            }
            else if (character == '\n')
            {
                // An unquoted '\r' matches no branch and is dropped, so "\r\n" ends one row.
                EndRow();
            }
        }

        if (isQuoted)
            throw new FormatException($"Row {rows.Count} has a quote that is never closed");

        // Closes a last row that has no line break after it.
        if (cell.Length > 0 || row.Count > 0)
            EndRow();

        return rows;

        void EndCell()
        {
            row.Add(cell.ToString());
            cell.Clear();
        }

        void EndRow()
        {
            // A blank line gives a row with no cells, while "a," gives two, the second empty.
            if (cell.Length > 0 || row.Count > 0)
                EndCell();

            rows.Add(row);
            // The result holds the old list itself, so a new one is needed; clearing it would
            // empty the stored row.
            row = [];
        }
    }
}
