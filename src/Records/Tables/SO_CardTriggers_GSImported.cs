namespace Korvu.Records.Tables;

/// <summary>What designers note about the triggers. The game names them by text ids of their own.</summary>
public class SO_CardTriggers_GSImported : SO_GoogleSheetImporterBase
{
    public List<TriggerLocalData> allTriggerLocalData = [];

    public List<TriggerLocalData> GetAllTriggerLocalData => allTriggerLocalData;
}
