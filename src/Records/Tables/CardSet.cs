using Korvu.Records;

namespace Varnkit;

/// <summary>A group of cards, such as the cards of a trait or of a discipline.</summary>
public class CardSet
{
    public int currentId;
    public GameEnums.CardSetSimpleEnum cardSetSimpleEnum;
    public GameEnums.KorvuRarityEnum traitRarity;

    /// <summary>For example "Trait_Eyes_Crossed" for a trait, or "Raderidaz" for a discipline.</summary>
    public string uniqueName = "";

    /// <summary>The category of a trait, such as "Eyes", or the kind of another set, such as "Discipline".</summary>
    public string type = "";

    /// <summary>Stored Korvu contain the names of their traits, so the names must not change.</summary>
    public string name = "";

    public string locName = "";
    public string locDescription = "";
}
