namespace Korvu.Records.Tables;

/// <summary>The trait card sets that grant a power. A trait grants only the first power that lists it.</summary>
public class Korvu_PowerTrait
{
    public int id;
    public string GroupName = "";
    public List<int> traits = [];
}
