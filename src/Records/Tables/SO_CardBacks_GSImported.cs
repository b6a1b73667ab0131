/*
 * Holds the table of card backs, one entry for each back.
 */
namespace Korvu.Records.Tables;

public class SO_CardBacks_GSImported : SO_GoogleSheetImporterBase
{
    public List<LocalCardBackData> allLocalCardBackData = [];
}
