namespace Korvu.Records.Tables;

/// <summary>The texts of a quest. "[0]" in the text stands for the required amount.</summary>
public class LocalQuestData
{
    public int questID;
    public string questDescription = "";
    public string locString = "";
}
