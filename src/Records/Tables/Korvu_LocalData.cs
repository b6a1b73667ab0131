/*
 * Holds the traits, rarity and discipline of one Korvu, filled field by field from another Korvu
 * or from a computer opponent, and looks up a trait's value by its type.
 */
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Tables;

/// <summary>The appearance of a Korvu.</summary>
public class Korvu_LocalData
{
    public int id;
    public string fur = "";
    public string eyes = "";
    public string mouth = "";
    public string clothes = "";
    public string headwear = "";
    public string accessory = "";
    public KorvuRarityEnum rarity;
    public int disciplineID;

    public Korvu_LocalData() { }

    /// <summary>
    /// Copies each field, so later changes to one object do not reach the other.
    /// </summary>
    public Korvu_LocalData(Korvu_LocalData other)
    {
        id = other.id;
        fur = other.fur;
        eyes = other.eyes;
        mouth = other.mouth;
        clothes = other.clothes;
        headwear = other.headwear;
        accessory = other.accessory;
        rarity = other.rarity;
        disciplineID = other.disciplineID;
    }

    /// <summary>
    /// Leaves rarity at the enum's zero value, because nothing is copied into it here.
    /// </summary>
    public Korvu_LocalData(KorvuAIData opponent)
    {
        id = opponent.KorvuId;
        fur = opponent.Fur;
        eyes = opponent.Eyes;
        mouth = opponent.Mouth;
        clothes = opponent.Clothes;
        headwear = opponent.Headwear;
        accessory = opponent.Accessory;
        disciplineID = opponent.DisciplineId;
    }

    /// <summary>
    /// Yields the values in the order of AttributeTraits.attributes. The query is lazy, so it reads
    /// the fields when it is enumerated.
    /// </summary>
    public IEnumerable<string> GetTraitNames() => AttributeTraits.attributes.Select(GetUniqueTraitName);

    /// <summary>
    /// A null or unknown trait type gives an empty string instead of an exception.
    /// </summary>
    public string GetUniqueTraitName(string? traitType) => traitType switch
    {
        AttributeTraits.Fur => fur,
        AttributeTraits.Eyes => eyes,
        AttributeTraits.Mouth => mouth,
        AttributeTraits.Clothes => clothes,
        AttributeTraits.Headwear => headwear,
        AttributeTraits.Accessory => accessory,
        _ => "",
    };
}
