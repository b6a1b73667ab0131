using Korvu.Records;

namespace Varnkit;

/// <summary>A group of cards. There is one for each trait and one for each discipline.</summary>
public class CardSet
{
    public int currentId;
    public GameEnums.CardSetSimpleEnum cardSetSimpleEnum;
    public GameEnums.KorvuRarityEnum traitRarity;

    /// <summary>For a trait: "Trait_", the category, "_", the trait value.</summary>
    public string uniqueName = "";

    /// <summary>For a trait: its category.</summary>
    public string type = "";

    /// <summary>For a trait: its name in the tables of creatures.</summary>
    public string name = "";

    public string locName = "";
    public string locDescription = "";
}
