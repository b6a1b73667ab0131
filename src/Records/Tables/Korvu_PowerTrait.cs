namespace Korvu.Records.Tables;

/// <summary>
/// A power with the traits that grant it. The id of a trait is that of its card set. If several powers list the same
/// trait, it only grants the first one.
/// </summary>
public class Korvu_PowerTrait
{
    public int id;
    public string GroupName = "";
    public List<int> traits = [];
}
