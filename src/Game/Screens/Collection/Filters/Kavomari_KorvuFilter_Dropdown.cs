/*
 * Shows the chosen trait of one category on a label and opens the shared TraitPicker when the
 * label is clicked. The picker returns a row index through ElementSelected, which updates the
 * label and raises the option's change with the trait's name, or with null for any trait.
 */
namespace Korvu.Game.Screens.Collection;

/// <summary>Filters the player's Korvu by a trait of one category, such as fur.</summary>
public sealed class Kavomari_KorvuFilter_Dropdown : Kavomari_KorvuFilter
{
    /// <summary>
    /// The names as last passed to the picker. The row index that comes back refers to this list.
    /// </summary>
    List<string> traitNames = [];
    PF_TraitDisplay label = null!;
    TraitPicker traitPicker = null!;

    /// <summary>
    /// Not null only for the options from Trait_Fur to Trait_Accessory, so the filter type must be
    /// one of these.
    /// </summary>
    string TraitCategory => KorvuFilters.GetTraitCategory(filterType)!;

    internal static Kavomari_KorvuFilter_Dropdown AddTo(SceneObject parent,
        KorvuFilterSortingOption filterType, TraitPicker traitPicker)
    {
        var label = PF_TraitDisplay.AddTo(parent);
        return label.Object.Add<Kavomari_KorvuFilter_Dropdown>(filter =>
        {
            (filter.label, filter.filterType, filter.traitPicker) = (label, filterType, traitPicker);
            label.MakeClickable(filter.OnOpenFilterList);
            // Clear reads the category and the label, so both must be set before it.
            filter.Clear();
        });
    }

    public static List<string> PopulateListWithAvailableKorvuTraits(string attributeTrait) =>
        [.. KorvuService.instance.korvuTraitWeights.allKorvuTraitLocalData.Where(
            row => row.attributeTrait == attributeTrait).Select(static row => row.name)];

    public void OnOpenFilterList()
    {
        traitNames = PopulateListWithAvailableKorvuTraits(TraitCategory);
        traitPicker.Open(TraitCategory, traitNames, ElementSelected);
    }

    /// <param name="index">0 stands for any trait, 1 for the first trait.</param>
    public override void ElementSelected(int index)
    {
        // Unlike in the base class, choosing the same row again does not deselect it.
        selectedIndex = index;
        if (index <= 0)
        {
            Clear();
            RaiseOptionChanged(null, isSelected: false);
            return;
        }
        // Row 0 is "Any trait", so row 3 stands for traitNames[2].
        label.Setup(traitNames[index - 1], TraitCategory);
        RaiseOptionChanged(traitNames[index - 1], isSelected: true);
    }

    public override void Clear()
    {
        selectedIndex = 0;
        label.ShowAnyTrait(TraitCategory);
    }
}
