using Korvu.Records;

namespace Varnkit;

/// <summary>A group of cards. There is one for each trait and one for each discipline.</summary>
public class CardSet
{
    public int currentId;
    public GameEnums.CardSetSimpleEnum cardSetSimpleEnum;
    public GameEnums.KorvuRarityEnum traitRarity;

    /// <summary>For a trait, this contains the category, as in "Trait_Eyes_Crossed".</summary>
    public string uniqueName = "";

    /// <summary>For a trait, its category, such as "Eyes". For other sets, their kind, such as "Discipline".</summary>
    public string type = "";

    /// <summary>Creatures refer to their traits by this name.</summary>
    public string name = "";

    public string locName = "";
    public string locDescription = "";
}
