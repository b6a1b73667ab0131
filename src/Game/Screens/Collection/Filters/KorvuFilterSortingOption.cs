namespace Korvu.Game.Screens.Collection;

/// <summary>What the player can filter the list of Korvu by.</summary>
public enum KorvuFilterSortingOption
{
    SearchString = 0,
    Trait_Fur = 1,
    Trait_Eyes = 2,
    Trait_Mouth = 3,
    Trait_Clothes = 4,
    Trait_Headwear = 5,
    Trait_Accessory = 6,
    Discipline = 7,
    Rarity = 8,
}
