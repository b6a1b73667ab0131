namespace Korvu.Records.Tables;

/// <summary>
/// The designers' notes about triggers. Currently unused: the game reads the texts that begin with
/// <c>TriggerNameID_</c>.
/// </summary>
public class SO_CardTriggers_GSImported : SO_GoogleSheetImporterBase
{
    public List<TriggerLocalData> allTriggerLocalData = [];

    public List<TriggerLocalData> GetAllTriggerLocalData => allTriggerLocalData;
}
