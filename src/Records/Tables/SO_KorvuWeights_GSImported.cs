/*
 * Holds the list of Korvu appearances, including rarity and discipline id.
 */
namespace Korvu.Records.Tables;

public class SO_KorvuWeights_GSImported : SO_GoogleSheetImporterBase
{
    public List<Korvu_LocalData> korvuLocalData = [];
}
