namespace Korvu.Records.Tables;

public class SO_CardPriorities_GSImported : SO_GoogleSheetImporterBase
{
    /// <summary>
    /// The index is a card's id. When the game completes a deck, it adds cards with a low priority number first, but
    /// cards with 0 last.
    /// </summary>
    public int[] cardPriorities = [];

    public int[] CardPriorityList => cardPriorities;
}
