namespace Korvu.Records.Tables;

/// <summary>A trait that creatures can have, such as the headwear Crown.</summary>
public class KorvuTrait_LocalData
{
    public string attributeTrait = "";
    public string name = "";
}
