/*
 * Describes an opponent's Korvu, with its traits stored by name. The values come either from an
 * object initializer, as in OpponentRow, or from a master's record, whose trait ids are looked up
 * in the card sets. GetAIKorvuTraits leads back from the names to card set ids.
 */
using Varnkit;

namespace Korvu.Records.Tables;

/// <summary>The Korvu of a computer opponent.</summary>
public class KorvuAIData
{
    /// <summary>
    /// Shifts the ids of masters into a range of their own: master 7 gets the Korvu id 100007.
    /// </summary>
    const int MasterKorvuIdOffset = 100000;

    public string Name { get; init; } = "";
    public string Discipline { get; init; } = "";
    public int DisciplineId { get; init; }
    public string Power { get; init; } = "";
    public int PowerId { get; init; }
    public int KorvuId { get; set; }
    public string Accessory { get; init; } = "";
    public string Clothes { get; init; } = "";
    public string Eyes { get; init; } = "";
    public string Fur { get; init; } = "";
    public string Headwear { get; init; } = "";
    public string Mouth { get; init; } = "";

    /// <summary>
    /// Object initializers need this constructor, as the one below suppresses the implicit one.
    /// </summary>
    public KorvuAIData() { }

    /// <summary>
    /// Sets only the ids of discipline and power; their names stay empty. A trait id without a card
    /// set gives an empty name.
    /// </summary>
    public KorvuAIData(LocalAIMasterData master, SO_CardSets_GSImported cardSets)
    {
        Name = master.displayName;
        DisciplineId = master.discipline;
        PowerId = master.korvuPowerId;
        KorvuId = master.id + MasterKorvuIdOffset;
        Accessory = GetTraitName(master.korvuTrait_Accessory);
        Clothes = GetTraitName(master.korvuTrait_Clothes);
        Eyes = GetTraitName(master.korvuTrait_Eyes);
        Fur = GetTraitName(master.korvuTrait_Fur);
        Headwear = GetTraitName(master.korvuTrait_Headwear);
        Mouth = GetTraitName(master.korvuTrait_Mouth);

        // The cards of a trait form a set with the trait's name, such as "Caramel".
        string GetTraitName(int cardSetId) => cardSets.allCardSets.Find(set => set.currentId == cardSetId)?.name ?? "";
    }

    /// <summary>Returns the ids of the traits' card sets.</summary>
    public List<int> GetAIKorvuTraits(SO_CardSets_GSImported cardSets)
    {
        // The search goes by uniqueName, so "Crossed" in Eyes has to match the set
        // "Trait_Eyes_Crossed" exactly.
        string[] uniqueSetNames =
        [
            "Trait_Accessory_" + Accessory, "Trait_Clothes_" + Clothes, "Trait_Eyes_" + Eyes, "Trait_Fur_" + Fur,
            "Trait_Headwear_" + Headwear, "Trait_Mouth_" + Mouth,
        ];
        // OfType drops the nulls of traits without a set, so the list can have fewer than six ids
        // and a position does not reveal the category.
        return [.. uniqueSetNames.Select(name => cardSets.allCardSets.Find(set => set.uniqueName == name))
            .OfType<CardSet>().Select(set => set.currentId)];
    }
}
