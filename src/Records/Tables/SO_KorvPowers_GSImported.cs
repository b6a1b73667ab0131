/*
 * Keeps powers in two separate lists: icons with text ids, and playfab data.
 */
using Korvu.Records.Backend;

namespace Korvu.Records.Tables;

public class SO_KorvPowers_GSImported : SO_GoogleSheetImporterBase
{
    public List<KorvuPowerLocalData> allLocalAbilities = [];
    public List<PlayfabDataClasses.KorvuPowerPlayfabData> playfabData = [];
}
