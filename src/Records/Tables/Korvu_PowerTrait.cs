namespace Korvu.Records.Tables;

/// <summary>
/// The traits that grant a power, by the ids of their card sets. If several powers list the same trait, it only grants
/// the first one.
/// </summary>
public class Korvu_PowerTrait
{
    public int id;
    public string GroupName = "";
    public List<int> traits = [];
}
