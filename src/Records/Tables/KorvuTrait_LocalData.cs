namespace Korvu.Records.Tables;

public class KorvuTrait_LocalData
{
    /// <summary>The category of the trait, such as Headwear.</summary>
    public string attributeTrait = "";
    public string name = "";
}
