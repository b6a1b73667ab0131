/*
 * Links a trigger's id to its plain texts and its text names.
 */
namespace Korvu.Records.Tables;

/// <summary>Currently unused.</summary>
public class TriggerLocalData
{
    public int triggerID;
    public string name = "";
    public string description = "";
    public string locName = "";
    public string locDescription = "";
}
