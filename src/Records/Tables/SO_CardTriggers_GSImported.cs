/*
 * Holds the names and descriptions of triggers; the getter returns the list itself, not a copy.
 */
namespace Korvu.Records.Tables;

/// <summary>Currently unused.</summary>
public class SO_CardTriggers_GSImported : SO_GoogleSheetImporterBase
{
    public List<TriggerLocalData> allTriggerLocalData = [];

    public List<TriggerLocalData> GetAllTriggerLocalData => allTriggerLocalData;
}
