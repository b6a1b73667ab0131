namespace Korvu.Records.Tables;

/// <summary>The icon of a Korvu's power, and the ids of its texts.</summary>
public class KorvuPowerLocalData
{
    public int id;
    public string iconName = "";
    public string locName = "";
    public string locDescription = "";
}
