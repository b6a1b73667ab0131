namespace Korvu.Records.Tables;

/// <summary>A power and the traits that grant it.</summary>
public class Korvu_PowerTrait
{
    /// <summary>The id of the power.</summary>
    public int id;

    /// <summary>The name of the power.</summary>
    public string GroupName = "";

    /// <summary>The ids of the traits. A trait and its card set have the same id.</summary>
    public List<int> traits = [];
}
