using Korvu.Records;

namespace Varnkit;

/// <summary>A family of cards. Every trait value of a creature and every discipline is one.</summary>
public class CardSet
{
    public int currentId;
    public GameEnums.CardSetSimpleEnum cardSetSimpleEnum;
    public GameEnums.KorvuRarityEnum traitRarity;

    /// <summary>For a trait: "Trait_", the category, "_", the trait value.</summary>
    public string uniqueName = "";

    /// <summary>For a trait: its category.</summary>
    public string type = "";

    /// <summary>For a trait: the value that creature looks name.</summary>
    public string name = "";

    public string locName = "";
    public string locDescription = "";
}
