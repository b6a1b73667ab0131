namespace Korvu.Records.Tables;

/// <summary>Currently unused. The names of triggers are texts whose ids begin with <c>TriggerNameID_</c>.</summary>
public class SO_CardTriggers_GSImported : SO_GoogleSheetImporterBase
{
    public List<TriggerLocalData> allTriggerLocalData = [];

    public List<TriggerLocalData> GetAllTriggerLocalData => allTriggerLocalData;
}
