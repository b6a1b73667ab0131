namespace Korvu.Records.Tables;

/// <summary>A power and the traits that grant it.</summary>
public class Korvu_PowerTrait
{
    public int id;

    /// <summary>The name of the power.</summary>
    public string GroupName = "";

    public List<int> traits = [];
}
