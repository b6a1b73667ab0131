namespace Korvu.Game.Screens.Decks;

/// <summary>How to sort cards: by mana cost or by rarity. Other types do not change the order.</summary>
public sealed class CardSortingType(CardFilterType sortType, bool ascending)
{
    public CardFilterType sortType = sortType;
    public bool ascending = ascending;
}
