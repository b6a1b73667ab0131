/*
 * Maps text ids to row numbers, separately for each string table. ParseLocStringsFile must have
 * read a table before its rows can be found; the lookups then work on one table or search all of
 * them.
 */
namespace Korvu.Texts;

/// <summary>Finds the row of a text in the string tables that <see cref="ParseLocStringsFile"/> has read.</summary>
public class LocIDsToRowIDsInterpreter
{
    readonly Dictionary<int, Dictionary<int, int>> hashValueToRowIdsPerLocStringsCSV = [];

    public void ParseLocStringsFile(int _locTableIndex, LocTextAsset _textAsset)
    {
        // Starts with a new dictionary, so reading a table again leaves no rows of its earlier
        // content.
        var rowIdsByHash = hashValueToRowIdsPerLocStringsCSV[_locTableIndex] = [];
        var rowId = 0;
        foreach (var row in LocManager.GetRows(_textAsset.text))
        {
            var textName = row.Split('\t')[0];
            // Row 0 is never stored. Rows without a name are skipped but still counted, so the
            // numbers stay true positions. If a name occurs twice, the later row wins.
            if (rowId > 0 && textName.Length > 0)
                rowIdsByHash[new LocID(textName)] = rowId;
            rowId++;
        }
    }

    /// <summary>
    /// A table that was not read gives a new empty dictionary, so lookups in it fail without an
    /// exception.
    /// </summary>
    public Dictionary<int, int> GetLocIDsToRowIDsForCSVFile(int _locTableIndex) =>
        hashValueToRowIdsPerLocStringsCSV.GetValueOrDefault(_locTableIndex) ?? [];

    public bool TryGetRowID(int _locTableIndex, int _locIdHashValue, out int _locRowID) =>
        GetLocIDsToRowIDsForCSVFile(_locTableIndex).TryGetValue(_locIdHashValue, out _locRowID);

    /// <summary>
    /// The first table that holds the id wins. If none does, both results are 0, so check the
    /// return value: 0 is also a possible table index.
    /// </summary>
    public bool TryGetRowID(int _locIdHashValue, out int _locTableIndex, out int _locRowID)
    {
        foreach (var (tableIndex, rowIdsByHash) in hashValueToRowIdsPerLocStringsCSV)
        {
            if (rowIdsByHash.TryGetValue(_locIdHashValue, out _locRowID))
            {
                _locTableIndex = tableIndex;
                return true;
            }
        }
        _locTableIndex = _locRowID = 0;
        return false;
    }
}
