namespace Korvu.Records.Tables;

public class TriggerLocalData
{
    public int triggerID;
    public string name = "";
    public string description = "";
    public string locName = "";
    public string locDescription = "";
}
