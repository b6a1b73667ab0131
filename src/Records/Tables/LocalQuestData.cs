namespace Korvu.Records.Tables;

/// <summary>The texts of a quest. "[0]" in its text is the amount that it asks for.</summary>
public class LocalQuestData
{
    public int questID;
    public string questDescription = "";
    public string locString = "";
}
