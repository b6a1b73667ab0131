namespace Korvu.Records.Tables;

/// <summary>Currently unused: a row of <see cref="SO_CardTriggers_GSImported"/>.</summary>
public class TriggerLocalData
{
    public int triggerID;
    public string name = "";
    public string description = "";
    public string locName = "";
    public string locDescription = "";
}
