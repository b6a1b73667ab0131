/*
 * Holds the list of traits, each with its category and name.
 */
namespace Korvu.Records.Tables;

public class SO_KorvuTraitWeights_GSImported : SO_GoogleSheetImporterBase
{
    public List<KorvuTrait_LocalData> allKorvuTraitLocalData = [];
}
