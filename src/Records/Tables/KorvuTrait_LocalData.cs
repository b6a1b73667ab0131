namespace Korvu.Records.Tables;

/// <summary>A trait that creatures can have, such as Crown.</summary>
public class KorvuTrait_LocalData
{
    /// <summary>The category of the trait, such as Headwear.</summary>
    public string attributeTrait = "";
    public string name = "";
}
