/*
 * Names the kinds of card filter, which serve as keys for the active filters.
 */
namespace Korvu.Game.Screens.Decks;

public enum CardFilterType
{
    SpecifiedKorvuDisciplineAndTraits = 0,
    CardSet = 1,
    SpecifiedTraitType = 2,
    ManaCost = 3,
    CardType = 4,
    SearchString = 5,
    Rarity = 6,
    Gold = 7,
    Owned = 8,
    Passive = 9,
    Trigger = 10,
}
