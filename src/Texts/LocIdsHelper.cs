namespace Korvu.Texts;

/// <summary>
/// Maps text ids, which are hashes of the texts' names, to rows of the string table. The build generates
/// <c>IdsInRowOrder</c>.
/// </summary>
public static partial class LocIdsHelper
{
    public static readonly int MasterLocStrings_TotalLocIdsCount = IdsInRowOrder.Length;

    public static readonly Dictionary<int, int> MasterLocStrings_HashValueToRowId = MasterLocStrings_Get();

    /// <summary>One dictionary for each string table. The game has only one table.</summary>
    public static readonly Dictionary<int, int>[] HashToRowsDictionaryReferences = [MasterLocStrings_HashValueToRowId];

    public static Dictionary<int, int> MasterLocStrings_Get()
    {
        var rowsById = new Dictionary<int, int>(MasterLocStrings_TotalLocIdsCount);
        foreach (var id in IdsInRowOrder)
            rowsById.Add(id, rowsById.Count);
        return rowsById;
    }
}
