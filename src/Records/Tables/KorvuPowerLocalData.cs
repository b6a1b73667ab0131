namespace Korvu.Records.Tables;

/// <summary>Texts and icon of a creature power.</summary>
public class KorvuPowerLocalData
{
    public int id;
    public string iconName = "";
    public string locName = "";
    public string locDescription = "";
}
