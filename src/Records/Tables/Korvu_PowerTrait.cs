namespace Korvu.Records.Tables;

/// <summary>A power and the traits that grant it.</summary>
public class Korvu_PowerTrait
{
    public int id;
    public string GroupName = "";

    /// <summary>The ids of the traits' card sets.</summary>
    public List<int> traits = [];
}
