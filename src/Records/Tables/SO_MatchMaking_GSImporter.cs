/*
 * Holds the rows that control how the opponent search expands; the getter returns the list itself.
 */
namespace Korvu.Records.Tables;

public class SO_MatchMaking_GSImporter : SO_GoogleSheetImporterBase
{
    public List<SO_MatchMaking_GSImporterLocalData> allSO_MatchMaking_GSImporterLocalData = [];

    public List<SO_MatchMaking_GSImporterLocalData> GetAllMatchMakingData => allSO_MatchMaking_GSImporterLocalData;
}
