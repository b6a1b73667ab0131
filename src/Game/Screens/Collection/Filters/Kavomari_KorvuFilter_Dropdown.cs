namespace Korvu.Game.Screens.Collection;

/// <summary>Filters by one category of traits. A tap opens a list of all traits in that category.</summary>
public sealed class Kavomari_KorvuFilter_Dropdown : Kavomari_KorvuFilter
{
    List<string> items = [];
    PF_TraitDisplay slip = null!;
    TraitList list = null!;

    string Category => KorvuFilters.CategoryOf(filterType)!;

    internal static Kavomari_KorvuFilter_Dropdown AddTo(SceneObject parent,
        KorvuFilterSortingOption type, TraitList list)
    {
        var slip = PF_TraitDisplay.AddTo(parent);
        return slip.Object.Add<Kavomari_KorvuFilter_Dropdown>(filter =>
        {
            (filter.slip, filter.filterType, filter.list) = (slip, type, list);
            slip.OnPress(filter.OnOpenFilterList);
            filter.Clear();
        });
    }

    public static List<string> PopulateListWithAvailableKorvuTraits(string attributeTrait) =>
        [.. KorvuService.instance.korvuTraitWeights.allKorvuTraitLocalData.Where(
            row => row.attributeTrait == attributeTrait).Select(static row => row.name)];

    public void OnOpenFilterList()
    {
        items = PopulateListWithAvailableKorvuTraits(Category);
        list.Open(Category, items, ElementSelected);
    }

    /// <param name="index">0 stands for any trait, 1 for the first trait in the list.</param>
    public override void ElementSelected(int index)
    {
        selectedIndex = index;
        if (index <= 0)
        {
            Clear();
            Announce(null, false);
            return;
        }
        slip.Setup(items[index - 1], Category);
        Announce(items[index - 1], true);
    }

    public override void Clear()
    {
        selectedIndex = 0;
        slip.SetupAny(Category);
    }
}
