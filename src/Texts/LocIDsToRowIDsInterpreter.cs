namespace Korvu.Texts;

/// <summary>
/// Finds the row of each text in string tables that are read at run time. <see cref="LocIdsHelper"/> does this for the
/// table with which the game was built.
/// </summary>
public class LocIDsToRowIDsInterpreter
{
    readonly Dictionary<int, Dictionary<int, int>> hashValueToRowIdsPerLocStringsCSV = [];

    public void ParseLocStringsFile(int _locTableIndex, LocTextAsset _textAsset)
    {
        var rows = hashValueToRowIdsPerLocStringsCSV[_locTableIndex] = [];
        var row = 0;
        foreach (var line in LocManager.GetRows(_textAsset.text))
        {
            var name = line.Split('\t')[0];
            if (row > 0 && name.Length > 0)
                rows[new LocID(name)] = row;
            row++;
        }
    }

    public Dictionary<int, int> GetLocIDsToRowIDsForCSVFile(int _locTableIndex) =>
        hashValueToRowIdsPerLocStringsCSV.GetValueOrDefault(_locTableIndex) ?? [];

    public bool TryGetRowID(int _locTableIndex, int _locIdHashValue, out int _locRowID) =>
        GetLocIDsToRowIDsForCSVFile(_locTableIndex).TryGetValue(_locIdHashValue, out _locRowID);

    public bool TryGetRowID(int _locIdHashValue, out int _locTableIndex, out int _locRowID)
    {
        foreach (var (tableIndex, rows) in hashValueToRowIdsPerLocStringsCSV)
        {
            if (rows.TryGetValue(_locIdHashValue, out _locRowID))
            {
                _locTableIndex = tableIndex;
                return true;
            }
        }
        _locTableIndex = _locRowID = 0;
        return false;
    }
}
