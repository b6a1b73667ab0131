/*
 * Holds the powers with their granting traits; GetDefinitionStats returns this list.
 */
namespace Korvu.Records.Tables;

public class SO_KorvPowerTraits_GSImported : SO_GoogleSheetImporterBase
{
    public List<Korvu_PowerTrait> allTraits = [];

    public List<Korvu_PowerTrait> GetDefinitionStats => allTraits;
}
