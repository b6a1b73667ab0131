namespace Korvu.Texts;

/// <summary>
/// Maps the id of each text to its row in the string table. The build generates the list of ids, so the game does not
/// have to read them from the table.
/// </summary>
public static partial class LocIdsHelper
{
    public static readonly int MasterLocStrings_TotalLocIdsCount = IdsInRowOrder.Length;

    public static readonly Dictionary<int, int> MasterLocStrings_HashValueToRowId = MasterLocStrings_Get();

    /// <summary>The map of each string table.</summary>
    public static readonly Dictionary<int, int>[] HashToRowsDictionaryReferences = [MasterLocStrings_HashValueToRowId];

    public static Dictionary<int, int> MasterLocStrings_Get()
    {
        var rows = new Dictionary<int, int>(MasterLocStrings_TotalLocIdsCount);
        foreach (var id in IdsInRowOrder)
            rows.Add(id, rows.Count);
        return rows;
    }
}
