namespace Korvu.Records.Tables;

/// <summary>One value of one trait category.</summary>
public class KorvuTrait_LocalData
{
    public string attributeTrait = "";
    public string name = "";
}
