/*
 * Selects the Korvu that pass all active filters, which are combined with "and". With no filters,
 * the whole list passes.
 */
namespace Korvu.Game.Screens.Collection;

static class KorvuFilters
{
    const int FirstDisciplineId = (int)DisciplineEnum.Raderidaz;

    public static List<FullKorvuItem> Filter(List<FullKorvuItem> korvus,
        IReadOnlyDictionary<KorvuFilterSortingOption, object> filters) =>
        korvus.FindAll(korvu => filters.All(filter => Passes(korvu, filter.Key, filter.Value)));

    /// <summary>
    /// Trait_Eyes is one after Trait_Fur and gives attributes[1]. Options that are not traits give
    /// null.
    /// </summary>
    public static string? GetTraitCategory(KorvuFilterSortingOption option) =>
        option is >= KorvuFilterSortingOption.Trait_Fur and <= KorvuFilterSortingOption.Trait_Accessory
            ? AttributeTraits.attributes[option - KorvuFilterSortingOption.Trait_Fur]
            : null;

    /// <summary>
    /// The casts require an int index for discipline and rarity, and a string otherwise. Discipline
    /// index 2 matches the id of Raderidaz plus 2.
    /// </summary>
    static bool Passes(FullKorvuItem korvu, KorvuFilterSortingOption option, object value) => option switch
    {
        KorvuFilterSortingOption.SearchString =>
            korvu.playfabData.korvuName.Contains((string)value, StringComparison.Ordinal),
        KorvuFilterSortingOption.Discipline =>
            korvu.playfabData.diciplineID == FirstDisciplineId + (int)value,
        KorvuFilterSortingOption.Rarity => (int)korvu.localData.rarity == (int)value,
        _ => korvu.localData.GetUniqueTraitName(GetTraitCategory(option)!) == (string)value,
    };
}
