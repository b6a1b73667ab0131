namespace Korvu.Records.Tables;

/// <summary>The texts of a quest.</summary>
public class LocalQuestData
{
    public int questID;

    /// <summary>The text in the debug menu.</summary>
    public string questDescription = "";

    /// <summary>The id of a translated text, in which [0] stands for the required amount.</summary>
    public string locString = "";
}
