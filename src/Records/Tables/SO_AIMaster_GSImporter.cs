/*
 * Holds the table of computer opponents, one entry for each master.
 */
namespace Korvu.Records.Tables;

public class SO_AIMaster_GSImporter : SO_GoogleSheetImporterBase
{
    public List<LocalAIMasterData> allLocalMasterData = [];
}
